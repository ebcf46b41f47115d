/*
 * Checks what the event log sends by letting it talk to a local HTTP server and comparing the
 * requests that arrive. The fixture points the configuration at that server and stores a client id
 * before TavroLog::Init() runs, so that each path is predictable. The tests then log events, let
 * game time run with pass() and read the server's list of requests. By changing the server's
 * answers between these steps they play failures, redirections and refusals.
 */
#include "game/sdk/log/TavroLog.h"

#include "engine/net/Http.h"
#include "engine/scene/Frame.h"
#include "game/hub/ads/LogHelper.h"
#include "tests/LocalServer.h"
#include "tests/Logged.h"
#include "tests/sdk/SdkTest.h"

namespace {

class LogServer : public LocalServer {
public:
    // The base class is constructed first, so its url is ready here.
    const std::string base = url + "/log/v1";
    // Gets the address without its base; an empty answer is a server error.
    void answerWith(std::function<std::string(const std::string& request)> answer) {
        // The answer is captured by copy, since it is called long after this method has returned.
        // Whatever it refers to itself must live as long as requests can come.
        LocalServer::answerWith([answer](const std::string& path) {
            std::string text = answer(withoutBase(path));
            return page(text.empty() ? 500 : 200, text);
        });
    }
    std::vector<std::string> requests() {
        std::vector<std::string> requests = paths();
        for (std::string& request : requests) request = withoutBase(request);
        return requests;
    }

private:
    // Cuts off eight characters without comparing them; a shorter path makes substr throw.
    static std::string withoutBase(const std::string& path) { return path.substr(strlen("/log/v1/")); }
};
// The start of a session needs a sessionId in its reply, other requests just the status. The
// additional "more" shows that unknown members do no harm.
const auto obliging = [](const std::string& request) {
    return request.starts_with("session_start") ? R"({"status":0,"sessionId":"s","more":1})" : R"({"status":0})";
};

class TavroLogTest : public SdkTest {
protected:
    void SetUp() override {
        SdkTest::SetUp();
        Tavro::TavroConfig::CONFIG().logServer = server.base;
        Tavro::TavroConfig::CONFIG().appToken = "T";
        // With a stored id the log makes none of its own, and paths begin with the token and the
        // id, as in log/T/C.
        preferences().setText(TavroLog::CLIENT_ID, "C");
        server.answerWith(obliging);
    }
    void TearDown() override {
        Tavro::TavroConfig::CONFIG().logServer.clear();
        SdkTest::TearDown();
    }
    // Game time runs much faster than the server, so each frame waits for it.
    void pass(double gameSeconds) {
        // The waiting comes before each frame, so answers to what the last frame sent are
        // delivered by the next pass().
        for (double end = gameClock.time + gameSeconds; gameClock.time < end; Frame::run(0.1))
            for (http().deliver(); http().isWaiting(); http().deliver()) usleep(100);
    }
    LogServer server;
};

} // namespace

TEST_F(TavroLogTest, WhatHappensBeforeTheSessionIsToldAfterIt) {
    TavroLog::Init();
    TavroSdk::LogEvent("best_world", {"world_id", 3});
    TavroSdk::LogEvent("E", {"k", 5});
    TavroSdk::LogIAP(1.99, "EUR", "coins & gems");
    pass(5);
    TavroSdk::LogEvent("plain");
    LogHelper::EnterMinigame(MinigameType::Dremlock);
    pass(3);
    // The session's start comes first although three events were logged before it; these follow in
    // the order of their calls. Each event carries the play count, and the product's "&" is
    // escaped so that it can't end the value.
    std::vector<std::string> expected{
        format("session_start/T/C?version=_i{}&platform=_i4", AppUtils::GetAppVersion()),
        "log/T/C/log_evt?world_id=_i3&eventName=best_world&countPlay=_i0",
        "log/T/C/log_evt?k=_i5&eventName=E&countPlay=_i0",
        "log/T/C/log_iap?countPlay=_i0&localizedPrice=_d1.99&isoCurrencyCode=EUR&productId=coins%20%26%20gems",
        "log/T/C/log_evt?eventName=plain&countPlay=_i0",
        "log/T/C/log_evt?minigame_title=Dremlock&eventName=enter_minigame&countPlay=_i0",
    };
    EXPECT_EQ(server.requests(), expected);
}

TEST_F(TavroLogTest, ValuesTellTheirType) {
    Logged log;
    // Numbers and truth values are marked with a letter for their type, plain texts and enum names
    // are not. 1 << 40 is 1099511627776, too large for an int, and so gets _l. Lists have a
    // capital letter and ";" between their items; a ";" inside an item becomes %3B and stays
    // distinct. An empty list still tells its type. A repeated key keeps its first place and takes
    // the last value: a=3 stands before b.
    struct {
        LogValues values;
        const char* query;
    } cases[] = {
        {{}, ""},
        {{"a", 1, "b", 2.5f, "c", true, "d", int64_t(1) << 40, "e", 0.1},
         "a=_i1&b=_f2.5&c=_bTrue&d=_l1099511627776&e=_d0.1"},
        {{"a", std::vector{1, 2}, "b", std::vector{false, true}, "c", std::vector<int>()},
         "a=_I1;2&b=_BFalse;True&c=_I"},
        {{"a", std::vector<std::string>{"x y", "ü;"}}, "a=_Sx%20y;%C3%BC%3B"},
        {{"a b", "c&d", "type", TavroSdk::GameLoggerAdsType::OPEN_ADS}, "a%20b=c%26d&type=OPEN_ADS"},
        {{"a", 1, "b", 2, "a", "3"}, "a=3&b=_i2"},
    };
    for (auto& [values, query] : cases) EXPECT_EQ(writeQuery(values), query);
    EXPECT_EQ(log.errors(), "");
    // A key without a value, a null value and a null key each spoil the whole query, not just
    // their own pair.
    for (const LogValues& wrong : {LogValues{"a"}, LogValues{"a", nullptr}, LogValues{"a", 1, nullptr, 2}}) {
        EXPECT_EQ(writeQuery(wrong), std::nullopt);
        EXPECT_NE(log.errors(), "");
    }
}

TEST_F(TavroLogTest, AnEventIsTriedSixTimes) {
    TavroLog::Init();
    pass(1);
    // Only the event named "bad" fails, so the other one shows that a failing event doesn't block
    // its successors.
    server.answerWith(
        [](const std::string& request) { return request.find("bad") != request.npos ? "" : R"({"status":0})"; });
    TavroSdk::LogEvent("bad");
    pass(2);
    TavroSdk::LogEvent("good");
    pass(32);
    std::vector<std::string> requests = server.requests();
    EXPECT_EQ(std::ranges::count(requests, "log/T/C/log_evt?eventName=bad&countPlay=_i0"), 6);
    EXPECT_EQ(std::ranges::count(requests, "log/T/C/log_evt?eventName=good&countPlay=_i0"), 1);
    // One start of a session, six tries of "bad" and one of "good" make eight.
    EXPECT_EQ(requests.size(), 8u);
}

TEST_F(TavroLogTest, ABrokenServerIsAskedOnceInAWhile) {
    auto untilAsked = [&](size_t times) {
        // The limit of 5000 steps, 500 seconds of game time, ends the loop if the requests never
        // come.
        for (int i = 0; i < 5000 && server.requests().size() < times; i++) pass(0.1);
    };
    TavroLog::Init();
    // Twice as many events as can wait: half of them are dropped before the session begins.
    for (size_t i = 0; i < 2 * TavroLog::MAX_PENDING; i++) TavroSdk::LogEvent("early");
    const size_t before = 1 + TavroLog::MAX_PENDING; // the session, and the latest that have waited
    untilAsked(before);
    // One more second proves that the dropped events don't follow after all.
    pass(1);
    EXPECT_EQ(server.requests().size(), before);

    server.answerWith([](const std::string&) { return ""; });
    // Four events give four requests, and the fifth is the first repetition. The sixth has to keep
    // its distance from that one: failures share one pace instead of each event being repeated at
    // its own.
    for (int i = 0; i < 4; i++) TavroSdk::LogEvent("late");
    untilAsked(before + 5); // each at once, and the first again
    double then = gameClock.time;
    untilAsked(before + 6);
    // The 0.05 is half a frame, room for the frame steps in which time is measured.
    EXPECT_GT(gameClock.time - then, TavroLog::LOG_RETRY_TIME - 0.05);
}

TEST_F(TavroLogTest, ASessionThatCannotStartIsTriedAgainLater) {
    // A count of 1 and then 2 means that a failed start is repeated once, somewhere between 8 and
    // 35 seconds. A server that sends the game back to itself is asked six times in a row and then
    // left alone until the later try, which makes 12. Status 2 ends the tries.
    struct {
        std::string reply;
        size_t soon, later; // requests within 8 and within 35 seconds
    } cases[] = {
        {"", 1, 2},
        {"rubbish", 1, 2},
        {R"({"status":0})", 1, 2},
        {R"({"status":7,"sessionId":"s"})", 1, 2},
        {R"({"status":1,"baseUrl":"http://example.com/log"})", 1, 2},
        {R"({"status":1,"baseUrl":""})", 1, 2},
        {R"({"status":1,"baseUrl":"https://a)" + std::string(1000, 'a') + "\"}", 1, 2},
        {R"({"status":1,"baseUrl":")" + server.base + "\"}", 6, 12},
        {R"({"status":2})", 1, 1},
    };
    for (auto& [reply, soon, later] : cases) {
        // The server keeps its list through all cases, so each one counts from here.
        size_t before = server.requests().size();
        server.answerWith([&reply](const std::string&) { return reply; });
        TavroLog::Init();
        TavroSdk::LogEvent("waits");
        pass(8);
        EXPECT_EQ(server.requests().size() - before, soon) << reply;
        pass(27);
        EXPECT_EQ(server.requests().size() - before, later) << reply;
        // Without this the old logger's tries would be counted in the next case.
        World::destroyNow(&TavroLog::Instance->object());
    }
}

TEST_F(TavroLogTest, AServerCanSendTheGameToAnother) {
    LogServer other;
    other.answerWith(obliging);
    // An event logged before the session keeps the address it was made for, even when the session
    // moves. The status 2 it gets here doesn't silence the log, since "late" still reaches the
    // other server.
    server.answerWith([&](const std::string& request) {
        return request.starts_with("session") ? R"({"status":1,"baseUrl":")" + other.base + "\"}" : R"({"status":2})";
    });
    TavroLog::Init();
    TavroSdk::LogEvent("early");
    pass(3);
    TavroSdk::LogEvent("late");
    pass(3);
    EXPECT_EQ(server.requests().size(), 2u) << "the session's start, and the event made for this address";
    EXPECT_EQ(other.requests().size(), 2u);
    other.answerWith([](const std::string&) { return R"({"status":2})"; });
    // The first event brings back the status 2, after which the second isn't sent: two requests
    // from before and one now make three.
    for (int i = 0; i < 2; i++) {
        TavroSdk::LogEvent("too much");
        pass(1);
    }
    EXPECT_EQ(other.requests().size(), 3u);
}

struct DeviceProperties {
    // The description lets the reply's clientData be read into this struct; "name" has no field
    // here and is passed over.
    RECORD(DeviceProperties)
    int level = 0;
};
DESCRIBE(DeviceProperties) { FIELDS(level) }

TEST_F(TavroLogTest, TheServerRemembersThingsAboutTheDevice) {
    std::string answers;
    auto ask = [&] {
        // The callback gets null when the request failed, which is noted as "-".
        TavroLog::GetProperties<DeviceProperties>(
            [&](auto* reply) { answers += reply ? format("{}{}", reply->clientData.level, reply->message) : "-"; },
            {"level", "name"});
    };
    TavroLog::Init();
    ask();
    // Without a session the answer comes inside the call, with default data and a message, and no
    // request is made.
    EXPECT_EQ(answers, "0Session null. Call Start first");
    pass(1);
    server.answerWith([](const std::string& request) {
        return request.starts_with("set") ? R"({"status":0})" : R"({"status":0,"clientData":{"level":3,"name":"x"}})";
    });
    TavroLog::SetProperties({"level", 3});
    pass(1);
    answers.clear();
    ask();
    pass(1);
    server.answerWith([](const std::string&) { return ""; });
    ask();
    pass(1);
    EXPECT_EQ(answers, "3-");
    EXPECT_EQ(server.requests()[1], "set/T/C?level=_i3");
    EXPECT_EQ(server.requests()[2], "get/T/C?keys=_Slevel;name");
}

TEST_F(TavroLogTest, ADeviceKeepsItsId) {
    std::set<std::string> ids;
    // The first round removes the fixture's "C" and makes an id, the second finds it again, the
    // third makes another: two different ids from three starts.
    for (bool fresh : {true, false, true}) {
        if (fresh) preferences().deleteAll();
        TavroLog::Init();
        ids.insert(preferences().getText(TavroLog::CLIENT_ID));
        World::destroyNow(&TavroLog::Instance->object());
    }
    EXPECT_EQ(ids.size(), 2u);
    EXPECT_EQ(ids.begin()->size(), 24u);
    EXPECT_EQ(ids.begin()->find_first_not_of(TavroLog::CHARS), std::string::npos);
}

TEST_F(TavroLogTest, EventsFollowTheirGates) {
    TavroLog::Init();
    pass(1);
    auto ad = [] { TavroSdk::LogAds(TavroSdk::GameLoggerAdsType::REWARDED, TavroSdk::GameLoggerAdsState::SHOW, "P"); };
    auto play = [] { TavroSdk::LogPlay(TavroSdk::GameLoggerLevelPlayState::PLAY, {"level", 2}); };
    // Each is called twice at once, but one request of each kind is expected.
    ad(), ad(), play(), play();
    pass(1);
    RemoteConfig::CONFIG().logEnable = false;
    // With logEnable off nothing is sent, yet this play still raises the stored count to 3.
    ad(), play();
    TavroSdk::LogEvent("silent");
    pass(1);
    std::vector<std::string> expected{"log/T/C/log_ads?type=REWARDED&state=SHOW&placement=P&countPlay=_i0",
                                      "log/T/C/log_play?level=_i2&countPlay=_i1&state=PLAY"};
    std::vector<std::string> requests = server.requests();
    requests.erase(requests.begin());
    std::ranges::sort(requests); // both were on their way together
    EXPECT_EQ(requests, expected);
    EXPECT_EQ(preferences().getInt("pref_count_play"), 3) << "every play counts";
}
