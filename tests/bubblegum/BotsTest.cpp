/*
 * Lets one bot wander for 10800 steps and keeps extremes of its path, which are judged together at
 * the end: it has to stay near home, get round the wall, and visit the porch without settling
 * there.
 */
#include "tests/bubblegum/JumpingTest.h"

// Minutes of a bot on an island with a wall across it, and another island's porch above.
TEST_F(JumpingTest, BotsWanderRoundTheirHomeAndJump) {
    gameRandom = Random(5);
    open(std::string(floor) +
             "/Wall: { layer: Ground, BoxCollider: { center: [1.5, 1, 0], size: [0.5, 2, 8] } }\n"
             "/Walk: { layer: NPC, WalkGround: { size: [40, 8, 40], radius: 0.5, height: 2 } }\n"
             "/Porch: { extends: gum/stands/porch, position: [0, 20, 5] }\n"
             "/Bot: { extends: gum/bot, position: [0, 1, 0], /Body.CharacterManager.characterCamera: /Camera }\n",
         {90, 1, 0});
    const auto bot = world->find("Bot/Body");
    float farthest = 0, highest = 0, walked = 0;
    bool crossed = false;
    double below = 0, away = 0;
    for (int i = 0; i < 180 * 60; i++) {
        const vec3 before = bot->position();
        step();
        const vec3 now = bot->position();
        farthest = std::max(farthest, glm::length(now * vec3(1, 0, 1)));
        highest = std::max(highest, now.y);
        walked += glm::distance(before * vec3(1, 0, 1), now * vec3(1, 0, 1));
        // The wall ends at x 1.75, so beyond 3 the bot is clearly on its far side, having started
        // at 0.
        crossed |= now.x > 3;
        if (now.y < 2) below = time;
        // below is the last time it was under 2, so away becomes the longest single stay above.
        // Down at 30 and next at 42 makes nearly 12.
        away = std::max(away, time - below);
    }
    EXPECT_LT(farthest, 12);
    EXPECT_GT(farthest, 4);
    EXPECT_GT(walked, 100);
    EXPECT_TRUE(crossed) << "round the wall";
    EXPECT_GT(away, 5) << "on the porch";
    EXPECT_LT(away, 60) << "and down again";
    EXPECT_GT(highest, 20) << "its balloon lifts it";
    EXPECT_LT(highest, 92);
}
