// The session with a rank server, for the day there is one: nothing in the game opens it.
// Given, and not called by the game yet
#pragma once
#include <functional>

#include "engine/describe/Reader.h"
#include "engine/scene/Component.h"
#include "game/sdk/log/TavroLogger.h"
#include "game/sdk/ranks/SocketMessages.h"

// An event kept for later, and who waits for one: by its name or by its number.
struct EventCache {
    RECORD(EventCache)
    static constexpr EventIO event{Events::LOG};
    std::string eventName;
    std::vector<std::string> parameters; // names and values in turn
};
struct CallbackInfo {
    using Call = std::function<void(const Value&)>;
    CallbackInfo(std::string event, Call callback) : Event(std::move(event)), Callback(std::move(callback)) {}
    CallbackInfo(int eventType, Call callback) : EventType(eventType), Callback(std::move(callback)) {}
    std::string Event;
    int EventType = 0;
    Call Callback;
};
namespace JsonEncoder {
std::vector<Value> Decode(std::string_view json); // empty when it is no list
std::string Encode(std::vector<Value> list);
} // namespace JsonEncoder

// Sends each message under the event that its class names.
class SocketConnection : public Component {
    COMPONENT(SocketConnection, Component)
public:
    template<class M> void Send(const M& message) {
        if constexpr (requires { M::event; })
            Emit(M::event.Name, writeJson(writeFields(M::classInfo(), &message)));
        else
            EmitUnknown(typeName<M>());
    }
    Event<std::string_view, std::string_view> eventEmit; // what the transport is to send: event and JSON

private:
    void Emit(std::string_view event, std::string_view json);
    void EmitUnknown(std::string_view message);
};

class ServerLogger : public SocketConnection, public ILogger {
    COMPONENT(ServerLogger, SocketConnection)
public:
    inline static Ref<ServerLogger> Instance;

    Event<const SCUserInfo*> eventUserInfo;
    Event<const SCLeaderBoard*> eventLeaderBoard;
    Event<const SCMyRank*> eventMyRank;

    void Log(std::string_view eventName, const LogValues& parameters) override;
    void LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                      const LogValues& otherParameters) override;
    void LogIAP(std::string_view productId, double revenue, std::string_view currencyCode, std::string_view receipt,
                const LogValues& otherParameters) override;

private:
    void onCreate() override { Instance = this; }
};

// Who plays, and how well. Without a session each question is answered with none; with one, an asker hears every later
// answer of that kind too.
namespace TavroSdk {
void UpdateUserInfo(const std::map<std::string, std::string>& keyValues);
void GetMyUserInfo(const SocketProperties& keys, std::function<void(const SCUserInfo*)> action);
void GetUserInfo(const std::string& userId, const SocketProperties& keys,
                 std::function<void(const SCUserInfo*)> action);
void GetTopRank(const std::string& boardId, int numRow, const SocketProperties& key,
                std::function<void(const SCLeaderBoard*)> action);
void GetNearbyMyRank(const std::string& boardId, int numAbove, int numBelow, const SocketProperties& key,
                     std::function<void(const SCMyRank*)> action);
void GetMyRank(const std::string& boardId, const SocketProperties& key, std::function<void(const SCMyRank*)> action);
} // namespace TavroSdk
