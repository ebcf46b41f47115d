// Tells the publisher's log server what happens in the game: one request opens the session, then each event is one.
// What can't be sent waits its turn; the game never waits.
#pragma once
#include <deque>
#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "game/sdk/log/LogValue.h"

// What the server answers.
struct Response {
    RECORD(Response)
    int status = 0;
    std::string message;
};
struct SessionStartResponse : Response {
    RECORD_OF(SessionStartResponse, Response)
    static constexpr int STATUS_OK = 0, STATUS_REDIRECT = 1, STATUS_DISABLE_LOG = 2;
    std::string sessionId, baseUrl;
};
template<class T> struct GetPropertiesResponse : Response {
    T clientData; // a record with a field for each property
};

class TavroLog : public Component {
    COMPONENT(TavroLog, Component)
public:
    static constexpr const char* CLIENT_ID = "TavroSdk.Log.clientId"; // the preference that keeps this device's own id
    static constexpr std::string_view CHARS = "abcdefghijklmnopqrstuvwxyz0123456789";
    static constexpr int CLIENT_ID_LENGTH = 24;
    static constexpr int SESSION_START_RETRY_TIME = 30, LOG_RETRY_TIME = 5; // game seconds
    static constexpr int MAX_LOG_RETRIES = 5;
    static constexpr size_t MAX_PENDING = 200; // then the oldest is forgotten
    static constexpr int MAX_REDIRECTS = 5;    // in a row; then it waits as after a failure

    inline static Ref<TavroLog> Instance;
    static void Init();

    static void Log(std::string_view eventName, const LogValues& keyValues);

    // Given, and not called by the game yet
    static void SetProperties(const LogValues& keyValues);
    // `done` gets none when the server can't be asked, or its answer can't be read.
    template<class T>
    static void GetProperties(std::function<void(const GetPropertiesResponse<T>*)> done,
                              const std::vector<std::string>& keys) {
        auto reply = std::make_shared<GetPropertiesResponse<T>>();
        AskProperties(keys, {reply.get(), &T::classInfo(), &reply->clientData,
                             [done, reply](bool success) { done(success ? reply.get() : nullptr); }});
    }

private:
    struct UrlEntry {
        std::string url;
        int retryCount;
    };
    struct PropertiesQuestion {
        Response* reply; // to be filled, like the record of the properties; `done` keeps both
        const ClassInfo* type;
        void* clientData;
        std::function<void(bool success)> done;
    };

    void onCreate() override;
    Task<> StartSession(); // until there is one
    Task<> Send(std::string url, bool isEvent);
    Task<> ProcessPending();
    static void AskProperties(const std::vector<std::string>& keys, PropertiesQuestion question);
    Task<> RequestProperties(std::string url, PropertiesQuestion question);
    Task<std::string> Request(std::string url); // the text of the answer; empty without one

    std::string Address(std::string_view path, std::string_view query) const;
    void SendOrQueue(std::string_view path, const LogValues& keyValues, bool isEvent);
    void Queue(std::string url, int retryCount);
    void Disable();
    void Debug(std::string text) const; // only while the game has no token of its own

    std::string baseUrl;   // empty: everything waits
    std::string sessionId; // empty until the server has opened a session
    std::string clientId, appToken = "vomu";
    int appVersion = 1, platform = 4;
    bool autoStart = true;       // opens the session by itself
    bool processPending = false; // the queue is being sent, one by one
    bool disableLog = false;     // the server wants to hear no more in this run
    std::deque<UrlEntry> pendingRequests;
};
