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
