/*
 * Lets the bots live for simulated seconds or minutes and checks where they end up. Some tests
 * load the whole digging place, move the player or carve the ground with modify, and compare
 * depths and distances as time passes. The patrol test builds a lone walker from text and follows
 * him from corner to corner. Ground is opened before somebody is put into it, and limits are
 * checked only after the bots have had time to react.
 */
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

// As in the worlds themselves: they race the player down, and begin anew when he does.
TEST_F(BotsTest, SomeDigBesideThePlayerWhileOthersWalkRoundTheField) {
    Logged log;
    Ref<SceneObject> yard = World::instantiate(Template::load("templates/dig/place"));
    Ref<SceneObject> people = yard->find("People"), player = yard->find("Digger");
    run(0.1);
    const auto diggers = people->getAllBelow<NPCDiggerController>();
    const auto strollers = people->getAllBelow<NPCPatrolController>();
    ASSERT_EQ(diggers.size(), 5);
    ASSERT_EQ(strollers.size(), 2);
    // Two entries for the two strollers asserted above; with more of them the loops would run past
    // the end.
    std::vector<float> walked(2);
    std::vector<vec3> places(2);
    for (size_t i = 0; i < strollers.size(); i++) places[i] = strollers[i]->object().position();
    auto depths = [&] {
        std::vector<float> all;
        for (const auto& digger : diggers) all.push_back(digger->get<IDepthTracker>()->CurrentDepth());
        return all;
    };
    const vec3 lawn = player->position();
    // The player stands on the lawn, then 40 deep, then on the lawn again, a minute each time. The
    // bots have to follow him down and come back up.
    for (float depth : {0.f, 40.f, 0.f}) {
        const vec3 place = lawn - axisUp * depth;
        // The hollow has to be there before the player is moved, or he would be put into solid
        // ground.
        if (depth > 0) yard->getBelow<TerrainRuntime>()->modify({.position = place + axisUp, .size = 1.8f});
        player->setPosition(place);
        float deepest = 0; // of the last ten seconds: now and then somebody is on his way up
        for (int second = 0; second < 60; second++) {
            run(1);
            if (second >= 50) deepest = std::max(deepest, std::ranges::max(depths()));
            // Checked each second while he is deep. On the lawn only the end of the minute counts,
            // because in the last round the bots begin far below and need time to come up.
            if (depth > 0) EXPECT_LT(std::ranges::max(depths()), depth + 5);
            for (size_t i = 0; i < strollers.size(); i++) {
                // Stores the new place and hands back the old one, for the distance walked in this
                // second.
                const vec3 here = strollers[i]->object().position(), before = std::exchange(places[i], here);
                // At least one coordinate must be beyond 24.5: they go round the square field,
                // never across it.
                EXPECT_TRUE(std::abs(here.x) > 24.5f || std::abs(here.z) > 24.5f) << here.x << ", " << here.z;
                walked[i] += glm::distance(here, before);
            }
        }
        EXPECT_LT(std::ranges::max(depths()), depth + 5);
        // At 40 somebody must have been deeper than 35.2 in the last ten seconds. At 0 the limit
        // is negative and asks nothing.
        EXPECT_GT(deepest, depth - 4.8f);
    }
    for (float metres : walked) EXPECT_GT(metres, 100);
    player->setActive(false); // it stays in the air: nobody waits for it there
    player->setPosition(lawn + axisUp * 12.f);
    run(10);
    EXPECT_EQ(log.errors(), "");
}

TEST_F(BotsTest, NobodyStandsOnAirOrInThePlayer) {
    Ref<SceneObject> yard = World::instantiate(Template::load("templates/dig/place"));
    run(0.1);
    Ref<TerrainRuntime> ground = yard->getBelow<TerrainRuntime>();
    const auto diggers = yard->find("People")->getAllBelow<NPCDiggerController>();
    const vec3 home = diggers[0]->SurfacePosition();
    ground->modify({.position = home, .size = 1.5f}); // a small hole: he moves to its edge
    run(0.1);
    // The hole has a size of 1.5, so anything farther from its middle is outside it.
    EXPECT_GT(glm::distance(diggers[0]->SurfacePosition(), home), 1.5f);
    EXPECT_EQ(diggers[0]->CurrentDepth(), 0);
    EXPECT_TRUE(ground->field().solid(diggers[0]->object().position() - axisUp * 0.2f));
    // Now the ground goes from under each digger's feet. He must land on the floor of the hole,
    // below -4, with solid ground just under his soles.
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
        // Two seconds of single frames, since a stroller could walk through the player between two
        // coarser steps.
        for (int frame = 0; frame < 120; frame++) {
            run(1 / 60.0);
            const vec3 way = player->position() - stroller->position();
            // Height is left out: standing above or below somebody must not pass for keeping a
            // distance.
            nearest = std::min(nearest, glm::length(vec2(way.x, way.z)));
        }
    }
    EXPECT_GT(nearest, 0.6f);
}

TEST_F(BotsTest, PatrolsKeepTheirOrderAndWaitAtTheirPoints) {
    struct {
        std::string mode;
        std::vector<int> order;
    } cases[] = {{"Linear", {0, 1, 2, 3, 0}}, {"PingPong", {0, 1, 2, 3, 2, 1, 0}}, {"DigOnly", {0, 1, 3, 1, 3}}};
    for (const auto& [mode, order] : cases) {
        Ref<SceneObject> walker = World::instantiate(Template::fromText("walker", R"(
            /Figure.Animator: {}
            NPCPatrolController: {
                figure: /Figure, configSO: { moveSpeedRange: [5, 5] }, patrolRandomRadius: 0
                rotationSpeed: 1000, useSmoothing: false, patrolMode: )" + mode + R"(
                patrolPoints: [{}, { position: [10, 0, 0], isDiggingPoint: true }, { position: [10, 0, 10], waitTime: 1 }, { position: [0, 0, 10], isDiggingPoint: true }]
            }
        )"));
        std::vector<int> visited;
        std::vector<double> waits(4);
        auto pointHere = [&] {
            const vec3 here = walker->position(), corners[]{{0, 0, 0}, {10, 0, 0}, {10, 0, 10}, {0, 0, 10}};
            for (int i = 0; i < 4; i++)
                if (glm::distance(here, corners[i]) < 0.2f) return i;
            return -1;
        };
        while (visited.size() < order.size()) {
            run(0.1);
            const int point = pointHere();
            if (point < 0) continue;
            // Arriving at another corner starts its clock anew, so waits holds the length of the
            // latest stay, in steps of 0.1 s.
            if (visited.empty() || visited.back() != point) visited.push_back(point), waits[size_t(point)] = 0;
            waits[size_t(point)] += 0.1;
        }
        EXPECT_EQ(visited, order) << mode;
        // Point 1 has no waitTime of its own; as a digging point it holds him for about 3 s.
        EXPECT_NEAR(waits[1], 3, 0.4) << mode;
        if (mode == "PingPong") EXPECT_NEAR(waits[2], 1, 0.4);
        walker->get<NPCPatrolController>()->StopPatrol();
        // Time to finish whatever he was doing. After that he must not move at all.
        run(10);
        const vec3 place = walker->position();
        run(10);
        EXPECT_EQ(walker->position(), place) << mode;
        World::destroy(walker);
    }
}

TEST_F(BotsTest, ADiggerObeysWhoSteersHim) {
    Logged log;
    Ref<SceneObject> yard = World::instantiate(Template::load("templates/dig/place"));
    run(0.1);
    // Makes room around the place the player is put into next. From down there he draws the
    // diggers after him.
    yard->getBelow<TerrainRuntime>()->modify({.position = {0, -13, 0}, .size = 1.8f});
    yard->find("Digger")->setPosition({0, -14, 0}); // all hurry down
    Ref<NPCDiggerController> digger = yard->find("People")->getBelow<NPCDiggerController>();
    int returns = 0;
    digger->OnReturnedToSurface.add([&] { returns++; });
    digger->SetMaxDepth(6);
    run(12);
    EXPECT_NEAR(digger->CurrentDepth(), 6, 0.01f);
    EXPECT_NEAR(digger->get<IDepthTracker>()->CurrentDepth(), 6, 0.2f);
    digger->StopDigging();
    // A higher limit alone must not set a stopped digger going.
    digger->SetMaxDepth(20);
    run(5);
    EXPECT_NEAR(digger->CurrentDepth(), 6, 0.01f);
    // The new pickaxe digs 1.5 at a stroke, so a single action takes him from 6 to 7.5, even
    // though he is stopped.
    digger->get<NPCStatsController>()->SetPickaxe(1, "Spoon", 1.5f, 1);
    digger->TestDigAction();
    run(3);
    EXPECT_NEAR(digger->CurrentDepth(), 7.5f, 0.01f);
    digger->ForceReturnToSurface();
    run(3.5);
    EXPECT_EQ(returns, 1);
    EXPECT_EQ(digger->CurrentDepth(), 0);
    // Once sent up he stays there, although the player is still deep below, until ResumeDigging.
    run(5);
    EXPECT_EQ(digger->CurrentDepth(), 0);
    digger->ResumeDigging();
    run(20);
    EXPECT_GT(digger->CurrentDepth(), 7);
    EXPECT_EQ(log.errors(), "");
}
