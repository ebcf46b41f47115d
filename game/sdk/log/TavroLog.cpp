/*
 * Turns events and properties into addresses for the log server and requests them without making
 * the caller wait. onCreate gathers server, token and client id, then StartSession asks until
 * sessionId is filled; until then SendOrQueue puts everything into pendingRequests. With a
 * session, new requests go straight out through Send, while ProcessPending works off the queue,
 * which also takes what Send couldn't deliver. Request gives an empty text on failure and
 * readReply makes that none, which is what leads to a retry. Disable stops all this through
 * disableLog and an empty sessionId.
 */
#include "game/sdk/log/TavroLog.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/describe/Reader.h"
#include "engine/net/Http.h"
#include "engine/storage/Preferences.h"
#include "game/sdk/AppUtils.h"
#include "game/sdk/TavroConfig.h"
#include "game/sdk/remote/JsonRecord.h"

DESCRIBE(Response) { FIELDS(status, message) }
DESCRIBE(SessionStartResponse) { FIELDS(sessionId, baseUrl) }
DESCRIBE(TavroLog) { FIELDS(autoStart) }

namespace {

constexpr std::string_view placeholderToken = "vomu";

// The first call makes the id and stores it; later ones, in later runs too, read it back, so the
// device keeps one id for as long as the preference stays.
std::string readClientId() {
    std::string id = preferences().getText(TavroLog::CLIENT_ID);
    if (!id.empty()) return id;
    Random random; // not the game's own: two devices must differ, whatever seed a script set
    for (int i = 0; i < TavroLog::CLIENT_ID_LENGTH; i++) id += random.pick(TavroLog::CHARS);
    preferences().setText(TavroLog::CLIENT_ID, id);
    return id;
}

template<class R> std::optional<R> readReply(const std::string& text) {
    R reply;
    std::string problem;
    // No answer at all is an ordinary failure and stays quiet; only a text that can't be read
    // earns the warning.
    if (text.empty()) return {};
    if (readJsonRecord(reply, text, problem)) return reply;
    logWarning("the log server's answer can't be read: " + problem);
    return {};
}

// A server may send the game to another one, but never to where others can listen in. Every event repeats the address.
bool isSafeBase(std::string_view url) {
    constexpr size_t longest = 200;
    static constexpr std::string_view starts[] = {"https://", "http://127.0.0.1:", "http://localhost:"};
    auto plain = [](char c) {
        // With no '?' or '#' in the base, the path that Address appends remains a path.
        return isalnum(uint8_t(c)) || std::string_view("-._~:/").find(c) != std::string_view::npos;
    };
    for (std::string_view start : starts)
        if (url.size() <= longest && url.starts_with(start) && url.size() > start.size() &&
            isalnum(uint8_t(url[start.size()])))
            return std::ranges::all_of(url, plain);
    return false;
}

// The search goes on behind the inserted text, so a replacement that contains the word isn't
// replaced again. An empty word would be found without end, hence the check.
void replaceAll(std::string& text, std::string_view word, std::string_view by) {
    for (size_t at = 0; !word.empty() && (at = text.find(word, at)) != std::string::npos; at += by.size())
        text.replace(at, word.size(), by);
}

} // namespace

void TavroLog::Init() {
    if (!Instance) SceneObject::create("TavroLog")->add<TavroLog>();
}

void TavroLog::onCreate() {
    Instance = this;
    object().keepAcrossScenes();
    baseUrl = Tavro::TavroConfig::CONFIG().logServer;
    clientId = readClientId();
    appToken = Tavro::TavroConfig::CONFIG().appToken;
    appVersion = AppUtils::GetAppVersion();
    // Comes last, because the first request already needs the server, client id, token and version
    // set above.
    if (autoStart) StartSession().forget();
}

Task<> TavroLog::StartSession() {
    for (int redirects = 0; sessionId.empty() && !baseUrl.empty();) {
        std::string url = Address(format("session_start/{}/{}", escapeForUrl(appToken), escapeForUrl(clientId)),
                                  format("version=_i{}&platform=_i{}", appVersion, platform));
        auto reply = readReply<SessionStartResponse>(co_await Request(url));
        // -1 matches no status, so the branches below touch the reply only when there is one.
        int status = reply ? reply->status : -1;
        if (status == SessionStartResponse::STATUS_DISABLE_LOG) {
            Disable();
            co_return;
        }
        if (status == SessionStartResponse::STATUS_OK && !reply->sessionId.empty()) {
            sessionId = reply->sessionId;
            Debug("sessionId: " + sessionId);
            ProcessPending().forget();
            co_return;
        }
        if (status == SessionStartResponse::STATUS_REDIRECT && isSafeBase(reply->baseUrl)) {
            baseUrl = reply->baseUrl;
            // Redirects one to five in a row ask the new server at once. The sixth falls through
            // to the wait, so two servers that point at each other can't keep the game asking
            // without a pause; the last address stays in use.
            if (++redirects <= MAX_REDIRECTS) continue;
        }
        redirects = 0;
        co_await seconds(SESSION_START_RETRY_TIME);
    }
}

// The template leaves token and client open for SendOrQueue to fill: "win" ends up as
// log/token/client/win.
void TavroLog::Log(std::string_view eventName, const LogValues& keyValues) {
    if (Instance) Instance->SendOrQueue("log/{}/{}/" + escapeForUrl(eventName), keyValues, true);
}

void TavroLog::SetProperties(const LogValues& keyValues) {
    if (Instance) Instance->SendOrQueue("set/{}/{}", keyValues, false);
}

void TavroLog::SendOrQueue(std::string_view path, const LogValues& keyValues, bool isEvent) {
    if (disableLog) return;
    std::optional<std::string> query = writeQuery(keyValues);
    if (!query) return;
    std::string url = Address(format(path, escapeForUrl(appToken), escapeForUrl(clientId)), *query);
    // Requests made during a session don't line up behind the queue, so the server may hear them
    // before older ones.
    if (sessionId.empty())
        Queue(std::move(url), 0);
    else
        Send(std::move(url), isEvent).forget();
}

// The status counts only for events: an answer to SetProperties never switches logging off.
Task<> TavroLog::Send(std::string url, bool isEvent) {
    auto reply = readReply<Response>(co_await Request(url));
    if (!reply) {
        // The failed try is counted: from 1, ProcessPending makes up to five more requests, six in
        // all, as many as for an entry queued with 0.
        Queue(url, 1);
        ProcessPending().forget();
    } else if (isEvent && reply->status == SessionStartResponse::STATUS_DISABLE_LOG)
        Disable();
}

Task<> TavroLog::ProcessPending() {
    // One loop at a time. A second caller leaves, and its entry is still sent, since the running
    // loop looks at the queue again after each request.
    if (std::exchange(processPending, true)) co_return;
    while (!disableLog && !pendingRequests.empty()) {
        Debug(format("queue: {}", pendingRequests.size()));
        // Taken out before the wait, because Queue may drop the front entry in the meantime.
        UrlEntry entry = std::move(pendingRequests.front());
        pendingRequests.pop_front();
        auto reply = readReply<Response>(co_await Request(entry.url));
        // Any readable answer settles the entry, whatever its status.
        if (reply) continue;
        if (++entry.retryCount > MAX_LOG_RETRIES) {
            Debug("discard log: " + entry.url);
            continue;
        }
        // Goes back to the front to keep its turn. MAX_PENDING isn't checked here, so the queue
        // can hold 201 when it filled up during the request.
        pendingRequests.push_front(std::move(entry));
        co_await seconds(LOG_RETRY_TIME);
    }
    processPending = false;
}

void TavroLog::AskProperties(const std::vector<std::string>& keys, PropertiesQuestion question) {
    // Without a session the asker still gets a reply, not null: status 1 with a message.
    if (!Instance || Instance->sessionId.empty()) {
        *question.reply = {1, "Session null. Call Start first"};
        return question.done(true);
    }
    if (keys.empty()) return Instance->Debug("Empty keys. Ignore request!");
    std::string path = format("get/{}/{}", escapeForUrl(Instance->appToken), escapeForUrl(Instance->clientId));
    std::string url = Instance->Address(path, "keys=" + LogValue(keys).written());
    Instance->RequestProperties(std::move(url), std::move(question)).forget();
}

Task<> TavroLog::RequestProperties(std::string url, PropertiesQuestion question) {
    std::string text = co_await Request(url), problem;
    Value members;
    // Two passes over the same JSON: first status and message, then the record under "clientData",
    // whose type only the caller's template knew. An answer without "clientData" still succeeds
    // and leaves that record as it was made.
    bool success = !text.empty() && readJson(text, members, &problem) &&
                   fillFields(Response::classInfo(), question.reply, members, problem);
    if (const Value* clientData = members.find("clientData"); success && clientData)
        success = fillFields(*question.type, question.clientData, *clientData, problem);
    if (!problem.empty()) logWarning("the log server's answer can't be read: " + problem);
    question.done(success);
}

Task<std::string> TavroLog::Request(std::string url) {
    Debug(url);
    HttpReply reply = co_await http().get(url).wait();
    Debug(reply.text);
    // An empty body counts as a failure too, since callers see nothing but the text.
    co_return reply.success ? reply.text : "";
}

// An event without values has an empty query, and then no '?' is added.
std::string TavroLog::Address(std::string_view path, std::string_view query) const {
    return format(query.empty() ? "{}/{}" : "{}/{}?{}", baseUrl, path, query);
}

void TavroLog::Queue(std::string url, int retryCount) {
    Debug("add queue: " + url);
    if (pendingRequests.size() >= MAX_PENDING) pendingRequests.pop_front();
    pendingRequests.push_back({std::move(url), retryCount});
}

void TavroLog::Disable() {
    disableLog = true;
    sessionId.clear(); // nothing more is sent
    logInfo("Tavro log disabled");
}

void TavroLog::Debug(std::string text) const {
    if (appToken != placeholderToken) return;
    // The text is a copy, so hiding the ids here leaves the caller's address as it was.
    replaceAll(text, clientId, "(client)");
    replaceAll(text, appToken, "(token)");
    logDebug(text);
}
