/*
 * Checks how rank requests and log events travel through a ServerLogger, which acts as the session
 * once it is added to a scene object. Its eventEmit hands out what would be sent, and the tests
 * feed answers in through its events.
 */
#include "game/sdk/ranks/ServerLogger.h"
#include "tests/sdk/SdkTest.h"

using RanksTest = SdkTest;

TEST_F(RanksTest, RanksAreAskedForOnlyInASession) {
    int answers = 0;
    auto ask = [&] {
        TavroSdk::GetNearbyMyRank("board", 2, 1, {"name"}, [&](const SCMyRank* rank) { answers += rank ? 10 : 1; });
    };
    ask();
    EXPECT_EQ(answers, 1);

    Ref<ServerLogger> session = SceneObject::create("Session")->add<ServerLogger>();
    std::string sent;
    session->eventEmit.add([&](std::string_view event, std::string_view json) { sent = format("{} {}", event, json); });
    ask();
    EXPECT_EQ(sent, R"(my_rank {"leaderBoardId":"board","above":2,"below":1,"properties":["name"]})");
    SCMyRank rank;
    session->eventMyRank(&rank);
    // The null answer gave 1 and this one 10. Another total would mean that the second request was
    // answered early or the first one twice.
    EXPECT_EQ(answers, 11);
}

TEST_F(RanksTest, OneEventReachesAllServices) {
    static std::string told;
    setLogListener([](LogLevel, std::string_view line) { told += std::string(line) + "\n"; });
    AnalyticsLogger analytics;
    AttributionLogger attribution;
    attribution.SetToken("in_app_purchase", "abc123");
    Ref<ServerLogger> session = SceneObject::create("Session")->add<ServerLogger>();
    session->eventEmit.add(
        [&](std::string_view event, std::string_view json) { told += format("{} {}\n", event, json); });
    TavroLogger all;
    // The loggers on the stack are declared before all, so they outlive it.
    for (Ref<ILogger> logger : {Ref<ILogger>(&analytics), Ref<ILogger>(&attribution), Ref<ILogger>(session)})
        all.AddLogger(logger);
    all.Log("best_world", {"world_id", 3});
    all.LogIAP("coins", 1.99, "EUR", "r1", {});
    // The session goes while all still refers to it; later events must pass it over and still
    // reach the others.
    World::destroyNow(&session->object());
    all.Log("alone", {});
    setLogListener(nullptr);
    // Attribution reports just events with a token, by that token, so best_world is missing there.
    // The server gets parameters as one flat list of names and values, numbers as text.
    EXPECT_EQ(told, "analytics: best_world world_id=3\n"
                    "log {\"eventName\":\"best_world\",\"parameters\":[\"world_id\",\"3\"]}\n"
                    "attribution: event abc123\n"
                    "log {\"eventName\":\"in_app_purchase\",\"parameters\":[\"product\",\"coins\",\"revenue\",\"1.99\","
                    "\"currency\",\"EUR\",\"receipt\",\"r1\"]}\n"
                    "analytics: alone\n");
}
