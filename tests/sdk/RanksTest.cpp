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
    EXPECT_EQ(answers, 11);
}
