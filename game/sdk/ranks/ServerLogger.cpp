/*
 * Sends log events and player questions to the rank server as JSON messages. Each message goes
 * through SocketConnection::Send to Emit, which raises eventEmit for whatever transport listens
 * there. Answers come back by another way, through the three events of ServerLogger, where ask has
 * put the callbacks. The TavroSdk functions need both isInitialized and a ServerLogger instance.
 */
#include "game/sdk/ranks/ServerLogger.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/sdk/TavroSdk.h"

DESCRIBE(EventCache) { FIELDS(eventName, parameters) }
DESCRIBE(SocketConnection) {}
DESCRIBE(ServerLogger) {}

std::vector<Value> JsonEncoder::Decode(std::string_view json) {
    Value list;
    readJson(json, list);
    return list.items();
}
std::string JsonEncoder::Encode(std::vector<Value> list) {
    // Made a list from the start, so an empty vector is still written as a list.
    Value value = Value::list();
    value.items() = std::move(list);
    return writeJson(value);
}

void SocketConnection::Emit(std::string_view event, std::string_view json) { eventEmit(event, json); }
// Reached from Send for a message class without an event name; the message itself is not sent.
void SocketConnection::EmitUnknown(std::string_view message) { logWarning(format("Emit unknown event: {}", message)); }

void ServerLogger::Log(std::string_view eventName, const LogValues& parameters) {
    EventCache message;
    message.eventName = eventName;
    // Only the plain text goes along, without type letters: the number 3 and the text "3" look the
    // same to the server.
    for (const LogValue& value : parameters) message.parameters.push_back(value.asText());
    Send(message);
}
void ServerLogger::LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                                const LogValues& otherParameters) {
    LogValues parameters{"source", source, "revenue", revenue, "currency", currencyCode};
    // Extra pairs are simply appended. A second "source" among them stays beside the first,
    // whereas writeQuery would replace it.
    parameters.insert(parameters.end(), otherParameters.begin(), otherParameters.end());
    Log("ad_revenue", parameters);
}
void ServerLogger::LogIAP(std::string_view productId, double revenue, std::string_view currencyCode,
                          std::string_view receipt, const LogValues& otherParameters) {
    LogValues parameters{"product", productId, "revenue", revenue, "currency", currencyCode, "receipt", receipt};
    parameters.insert(parameters.end(), otherParameters.begin(), otherParameters.end());
    Log(IN_APP_PURCHASE, parameters);
}

// The member pointer chooses which answer event the callback joins, so one function serves all
// kinds of question.
template<class Answer, class Question>
static void ask(Event<const Answer*> ServerLogger::* answers, const Question& question,
                std::function<void(const Answer*)> action) {
    // The callback runs inside this call, so callers must be ready for null before ask returns.
    if (!TavroSdk::isInitialized || !ServerLogger::Instance) return action(nullptr);
    ((*ServerLogger::Instance).*answers).add(std::move(action));
    // Sent only after the callback is in place, so that even an answer that comes during Send is
    // heard.
    ServerLogger::Instance->Send(question);
}

void TavroSdk::UpdateUserInfo(const std::map<std::string, std::string>& keyValues) {
    CSUpdateProperty message;
    message.keyValues = keyValues;
    // Without a session the update is dropped: nothing is kept for later, and the caller isn't
    // told.
    if (isInitialized && ServerLogger::Instance) ServerLogger::Instance->Send(message);
}
void TavroSdk::GetMyUserInfo(const SocketProperties& keys, std::function<void(const SCUserInfo*)> action) {
    GetUserInfo("", keys, std::move(action));
}
void TavroSdk::GetUserInfo(const std::string& userId, const SocketProperties& keys,
                           std::function<void(const SCUserInfo*)> action) {
    ask(&ServerLogger::eventUserInfo, CSUserInfo{userId, keys}, std::move(action));
}
void TavroSdk::GetTopRank(const std::string& boardId, int numRow, const SocketProperties& key,
                          std::function<void(const SCLeaderBoard*)> action) {
    ask(&ServerLogger::eventLeaderBoard, CSLeaderBoard{boardId, 0, numRow, key}, std::move(action));
}
void TavroSdk::GetNearbyMyRank(const std::string& boardId, int numAbove, int numBelow, const SocketProperties& key,
                               std::function<void(const SCMyRank*)> action) {
    ask(&ServerLogger::eventMyRank, CSMyRank{boardId, numAbove, numBelow, key}, std::move(action));
}
// Asks with no rows above or below. It shares eventMyRank with GetNearbyMyRank, so an answer to
// one also reaches callbacks waiting for the other.
void TavroSdk::GetMyRank(const std::string& boardId, const SocketProperties& key,
                         std::function<void(const SCMyRank*)> action) {
    GetNearbyMyRank(boardId, 0, 0, key, std::move(action));
}
