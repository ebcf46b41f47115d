#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/bomb/bots/AdvancedBombBrain.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "game/dig/player/dig/IDigController.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace BombMode::Character::NPC;
using namespace DiggerMode::Character::Movement;

struct BombBotsTest : HubTest {
    Logged log;
};

TEST_F(BombBotsTest, RivalsWalkFlyAndThrowForAsLongAsAnybodyWatches) {
    gameRandom = Random(1);
    Ref<SceneObject> world = World::instantiate(Template::load("templates/bomb/place"));
    run(0.1);
    struct Rival {
        Ref<SceneObject> object;
        vec3 before, pit; // where it was a second ago, and where it has been for some time
        int seconds = 0;  // in its pit
        int bombs = 0, flights = 0;
        float walked = 0; // metres
    };
    std::vector<Rival> rivals;
    for (const auto& brain : world->getAllBelow<AdvancedBombBrain>())
        rivals.push_back({&brain->object(), brain->object().position(), vec3(0)});
    ASSERT_EQ(rivals.size(), 3);
    for (Rival& rival : rivals) {
        rival.object->get<IDigController>()->OnActualDigPerformed.add([&rival] { rival.bombs++; });
        rival.object->get<FlyController>()->OnFlyStart.add([&rival] { rival.flights++; });
    }
    const vec3 player = World::findByTag("Player")->position();
    for (int second = 0; second < 120; second++) {
        run(1);
        for (Rival& rival : rivals) {
            const vec3 place = rival.object->position();
            rival.walked += glm::length((place - std::exchange(rival.before, place)) * vec3(1, 0, 1));
            EXPECT_GT(glm::length((place - player) * vec3(1, 0, 1)), 2) << "hides the player";
            const bool stays =
                rival.object->get<IDepthTracker>()->CurrentDepth() > 1 && glm::distance(place, rival.pit) < 3;
            if (!stays) rival.pit = place;
            rival.seconds = stays ? rival.seconds + 1 : 0;
            EXPECT_LE(rival.seconds, 30);
        }
    }
    const vec3 cave(15, -76, 15); // at the bottom of the world, where the player ends the race
    World::find<TerrainRuntime>()->modify({.position = cave, .size = 4});
    for (const Rival& rival : rivals) {
        EXPECT_GT(rival.walked, 20);
        EXPECT_GE(rival.bombs, 8);
        EXPECT_GE(rival.flights, 1);
        rival.object->setPosition(cave);
    }
    World::findByTag("Player")->setPosition(cave);
    run(2);
    for (const Rival& rival : rivals) {
        EXPECT_LT(rival.object->get<IDepthTracker>()->CurrentDepth(), 1);
        EXPECT_LT(glm::distance(rival.object->position(), vec3(-13, 0, -13)), 12);
    }
    EXPECT_EQ(log.errors(), "");
}

TEST_F(BombBotsTest, BombsComeInBurstsWithARestBetween) {
    Ref<SceneObject> field = World::instantiate(Template::fromText("field", R"(
        /Ground: { layer: Terrain, TerrainRuntime.ground: { depth: 40, hills: 0 }, TerrainCollider: {} }
        // Whatever they begin with, they stay where they are.
        /Thrower: { extends: bomb/bot, position: [0, 0.5, 0], AdvancedBombBrain.config: {
            throwChance: 1, throwCount: [2, 2], throwCooldown: 1.5
            idleToWanderTime: [99, 99], wanderReachDistance: 99, wanderToIdleTime: [99, 99]
        } }
        /Peaceful: { extends: bomb/bot, position: [9, 0.5, 9], AdvancedBombBrain.config: { throwChance: 1, throwCount: [0, 0] } }
    )"));
    Ref<SceneObject> thrower = field->find("Thrower"), peaceful = field->find("Peaceful");
    std::vector<double> times;
    thrower->get<IDigController>()->OnActualDigPerformed.add([&] { times.push_back(gameClock.time); });
    run(9);
    ASSERT_GE(times.size(), 4);
    const double rest = thrower->get<DigControllerCooldownIntegration>()->CurrentDigDuration();
    EXPECT_NEAR(times[1] - times[0], rest, 0.1);
    EXPECT_NEAR(times[2] - times[1], 1.5, 0.1);
    EXPECT_NEAR(times[3] - times[2], rest, 0.1);
    EXPECT_GT(glm::distance(peaceful->position(), vec3(9, 0.5f, 9)), 2);
    EXPECT_EQ(log.errors(), "");
}
