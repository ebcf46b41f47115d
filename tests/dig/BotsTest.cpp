#include "engine/physics/CapsuleMover.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/bots/NPCDiggerController.h"
#include "game/dig/bots/NPCPatrolController.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using DiggerMode::Character::Movement::IDepthTracker;
using namespace DiggerMode::NPC;

using BotsTest = HubTest;

// As in the worlds themselves.
TEST_F(BotsTest, SomeDigAndReturnWhileOthersWalkRoundTheField) {
    Logged log;
    Ref<SceneObject> yard = World::instantiate(Template::load("templates/dig/place"));
    Ref<SceneObject> people = yard->find("People");
    run(0.1);
    const auto diggers = people->getAllBelow<NPCDiggerController>();
    const auto strollers = people->getAllBelow<NPCPatrolController>();
    ASSERT_EQ(diggers.size(), 3);
    ASSERT_EQ(strollers.size(), 2);
    std::vector<float> deepest(3), walked(2);
    std::vector<int> returns(3);
    std::vector<vec3> places(2);
    for (int second = 0; second < 180; second++) {
        run(1);
        for (size_t i = 0; i < diggers.size(); i++) {
            const float depth = diggers[i]->get<IDepthTracker>()->CurrentDepth();
            EXPECT_LE(depth, 60);
            if (depth == 0 && deepest[i] > 5) returns[i]++, deepest[i] = 0;
            deepest[i] = std::max(deepest[i], depth);
        }
        for (size_t i = 0; i < strollers.size(); i++) {
            const vec3 place = strollers[i]->object().position(), before = std::exchange(places[i], place);
            EXPECT_TRUE(std::abs(place.x) > 24.5f || std::abs(place.z) > 24.5f) << place.x << ", " << place.z;
            if (second) walked[i] += glm::distance(place, before);
        }
    }
    for (int count : returns) EXPECT_GE(count, 2);
    for (float metres : walked) EXPECT_GT(metres, 100);
    EXPECT_EQ(log.errors(), "");
}

TEST_F(BotsTest, NobodyStandsOnAirOrInThePlayer) {
    Ref<SceneObject> yard = World::instantiate(Template::load("templates/dig/place"));
    run(0.1);
    Ref<TerrainRuntime> ground = yard->getBelow<TerrainRuntime>();
    const auto diggers = yard->find("People")->getAllBelow<NPCDiggerController>();
    for (const auto& digger : diggers) ground->modify({.position = digger->object().position(), .size = 5});
    run(1.4); // before any of them digs
    for (const auto& digger : diggers) {
        const vec3 soles = digger->object().position();
        EXPECT_LT(soles.y, -4);
        EXPECT_TRUE(ground->field().solid(soles - axisUp * 0.2f));
    }

    Ref<SceneObject> player = yard->find("Digger"), stroller = &yard->getBelow<NPCPatrolController>()->object();
    float nearest = INFINITY;
    for (int i = 0; i < 20; i++) { // right in the way, again and again
        player->setPosition(stroller->position() + stroller->forward() * 1.5f + axisUp * 0.5f);
        player->get<CapsuleMover>()->settle();
        for (int frame = 0; frame < 120; frame++) {
            run(1 / 60.0);
            const vec3 way = player->position() - stroller->position();
            nearest = std::min(nearest, glm::length(vec2(way.x, way.z)));
        }
    }
    EXPECT_GT(nearest, 0.6f);
}
