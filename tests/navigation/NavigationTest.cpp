/*
 * Bakes walkable meshes from colliders and checks the places and ways found on them. Some tests
 * use WalkMesh directly, others go through WalkGround, and two let a PathAgent steer a character:
 * the agent gives a wished velocity, Hiker hands it to the motor, and Frame::run() moves time on.
 * Colliders must stand before a mesh is baked, since the mesh is made from them.
 */
#include <gtest/gtest.h>

#include <unistd.h>

#include <filesystem>

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/navigation/PathAgent.h"
#include "engine/navigation/WalkGround.h"
#include "engine/physics/KinematicMotor.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"

namespace {
// Goes where its agent says.
class Hiker : public Component, public MotorController {
    COMPONENT(Hiker, Component)
    void updateVelocity(vec3& velocity, float dt) override {
        const KinematicMotor& motor = *get<KinematicMotor>();
        const vec3 wish = get<PathAgent>()->desiredVelocity();
        // On firm ground the wish is laid along the slope and given back its full length, so hills
        // don't slow the hiker, and a zero wish stops it. In the air it keeps its sideways speed
        // and loses 30 * 0.02 = 0.6 m/s of height speed a step.
        if (motor.ground.stable)
            velocity = motor.tangent(wish, motor.ground.normal) * glm::length(wish);
        else
            velocity.y -= 30 * dt;
    }
};
DESCRIBE(Hiker) {}

struct NavigationTest : testing::Test {
    const Bounds area{{-20, -5, -20}, {20, 15, 20}};
    // The seed is constant and each test has its own fixture, so the random scenes are the same on
    // every run.
    Random random{3};

    static Ref<SceneObject> make(std::string_view text, vec3 position = vec3(0), quat rotation = noRotation) {
        return World::instantiate(Template::fromText("thing", text), position, rotation);
    }
    static void box(vec3 center, vec3 size, quat rotation = noRotation) {
        make("BoxCollider: {}", center, rotation)->get<BoxCollider>()->setSize(size);
    }
    static void stairs() { // ten steps up to 2.5 m
        // The top of box i is at 0.25 * (i + 1), so the last one ends at 2.5 m. Fronts start at z
        // = 2 and move back 0.3 m a step, while the depth of 5 m makes the boxes overlap without
        // gaps.
        for (int i = 0; i < 10; i++) box({10, 0.125f + 0.25f * float(i), 4.5f + 0.3f * float(i)}, {4, 0.25f, 5});
    }
    // Staying within 18 m keeps the centres 2 m inside the baked area.
    vec3 place(float height) { return {random.range(-18.f, 18.f), height, random.range(-18.f, 18.f)}; }
};

TEST_F(NavigationTest, NearestPlacesAreFreeToStandOn) {
    box({0, -0.5f, 0}, {40, 1, 40});
    for (int i = 0; i < 60; i++) {
        // Boxes tilt by up to 30 degrees, so the mesh has to deal with slanted tops and overhangs
        // as well as upright walls.
        const quat turned = fromEuler(random.range(0.f, 30.f), random.range(0.f, 360.f), 0);
        box(place(1), {random.range(1.f, 5.f), random.range(1.f, 4.f), random.range(1.f, 5.f)}, turned);
    }
    for (int i = 0; i < 20; i++) make("SphereCollider.radius: 1.5", place(1));
    const WalkMesh mesh = WalkMesh::bake(area);
    int found = 0, inside = 0;
    for (int i = 0; i < 2000; i++) {
        const vec3 near = place(random.range(0.f, 3.f));
        const auto spot = mesh.nearestWalkable(near, 3);
        if (!spot) continue;
        found++;
        EXPECT_LE(glm::distance(near, *spot), 3);
        // A ball from 0.55 to 1.05 m above the spot stands for the body. It clears the floor, so
        // whatever it touches is an obstacle that the mesh should have kept away from.
        inside += !Physics::overlapSphere(*spot + axisUp * 0.8f, 0.25f).empty();
    }
    // At least nine in ten places must be found, or the zero below would prove little.
    EXPECT_GT(found, 1800);
    EXPECT_EQ(inside, 0);
    // The obstacles reach little more than 5 m up, so nothing lies within 3 m of this point.
    EXPECT_FALSE(mesh.nearestWalkable({0, 14, 0}, 3));
}

TEST_F(NavigationTest, AgentsClimbStairsAndKnowWhatIsOutOfReach) {
    make("WalkGround.size: [40, 20, 40]\nBoxCollider: { size: [40, 1, 40], center: [0, -0.5, 0] }");
    stairs();
    box({-10, 2, 0}, {5, 4, 5}); // nothing leads up there
    WalkGround::around(vec3(0))->bake();
    const vec3 top(10, 2.5f, 9), roof(-10, 4, 0);
    // The roof has a walkable patch of its own. The agent's refusal below is therefore about the
    // missing way, not about a missing goal.
    EXPECT_TRUE(WalkGround::around(vec3(0))->mesh().nearestWalkable(roof, 0.2f));

    auto hiker = make("layer: Player\nKinematicMotor.center: [0, 0.8, 0]\nHiker: {}\nPathAgent: {}", {-15, 0.02f, -9});
    const Ref<PathAgent> agent = hiker->get<PathAgent>();
    agent->setDestination(roof);
    for (int i = 0; i < 5; i++) Frame::run(0.02);
    EXPECT_EQ(agent->desiredVelocity(), vec3(0));
    agent->setDestination(top);
    // The answer isn't there at once: the agent goes on asking until later frames bring the way.
    EXPECT_TRUE(agent->isAsking());
    // 500 steps of 0.02 are ten seconds, enough to cross the ground and climb the stairs.
    for (int i = 0; i < 500; i++) Frame::run(0.02);
    EXPECT_LT(glm::distance(hiker->position(), top), 0.2f);
    EXPECT_FALSE(agent->isAsking());
    EXPECT_EQ(agent->desiredVelocity(), vec3(0));
}

TEST_F(NavigationTest, FastAgentsDontTurnBackForTheirStart) {
    make("WalkGround.size: [40, 20, 40]\nBoxCollider: { size: [40, 1, 40], center: [0, -0.5, 0] }");
    auto hiker = make("layer: Player\nKinematicMotor.center: [0, 0.8, 0]\nHiker: {}\nPathAgent.speed: 15", {-17, 0, 0});
    hiker->get<PathAgent>()->setDestination({17, 0, 0});
    // Ten frames let the agent get its way and start moving before its progress is measured.
    for (int i = 0; i < 10; i++) Frame::run(0.02);
    // At 15 m/s a step covers 0.3 m, so the hiker can pass a corner between two looks. All 110
    // frames together make at most 33 m of the 34, so it is still under way at the end.
    for (int i = 0; i < 100; i++) {
        const float before = hiker->position().x;
        Frame::run(0.02);
        EXPECT_GT(hiker->position().x, before - 0.01f) << i;
    }
}

TEST_F(NavigationTest, DamagedMeshesAreRefused) {
    box({0, -0.5f, 0}, {40, 1, 40});
    stairs();
    const std::string good = WalkMesh::bake(area).save();
    WalkMesh mesh;
    ASSERT_TRUE(WalkMesh::load(good, mesh));
    const vec3 from(-15, 0, -15), to(10, 2.5f, 9);
    const std::vector<vec3> way = mesh.path(from, to);
    ASSERT_FALSE(way.empty());
    for (int i = 0; i < 1000; i++) {
        std::string bad = good;
        const size_t at = size_t(random.range(0, int(good.size()) - 1));
        // Odd rounds cut the data short by at least one byte, even ones flip a single bit. With i
        // = 6 the shift is 6 / 2 % 8 = 3, so the bit worth 8 changes.
        if (i % 2)
            bad.resize(at);
        else
            bad[at] = char(bad[at] ^ 1 << i / 2 % 8);
        EXPECT_FALSE(WalkMesh::load(bad, mesh)) << at;
    }
    // The refused loads all went into this mesh, and it must still give the same way as before.
    EXPECT_EQ(mesh.path(from, to), way);

    // Whoever writes such bytes on purpose gets the sum right: ways may be odd then, but they end.
    for (int i = 0; i < 1000; i++) {
        std::string bad = good.substr(0, good.size() - 8);
        bad[size_t(random.range(0, int(bad.size()) - 1))] = char(random.range(0, 255));
        // The last 8 bytes hold the sum over the rest, so it is made anew after the change.
        // Loading may then succeed, and the calls below only have to return: their results aren't
        // compared.
        const uint64_t sum = hashOf(bad);
        bad.append(reinterpret_cast<const char*>(&sum), 8);
        WalkMesh odd;
        if (!WalkMesh::load(bad, odd)) continue;
        odd.path(from, to);
        odd.nearestWalkable(place(1), 5);
    }
}

TEST_F(NavigationTest, EachPlaceHasItsOwnGroundThatIsMadeWhileOnePlays) {
    const vec3 up(0, 30, 0), aside(3, 0, 0);
    // Two grounds lie 30 m above each other with the same x and z, so height alone decides which
    // of them answers.
    for (vec3 middle : {vec3(0), up}) {
        make("WalkGround: { size: [20, 6, 20], whilePlaying: true }", middle);
        box(middle - axisUp * 0.5f, {20, 1, 20});
    }
    box(up + axisUp, {1, 2, 8});
    box(up + aside * 2.0f + axisUp * 0.5f, {3, 1, 3}); // too high to step onto
    // The wall would force a detour, yet there are no turns before the mesh has been made. The
    // frames below give it time.
    EXPECT_TRUE(WalkGround::turns(up - aside, up + aside).empty());
    for (int i = 0; i < 10; i++) Frame::run(0.02);
    // Here empty means a straight way: the wall stands on the upper ground and must not bend ways
    // on the lower.
    EXPECT_TRUE(WalkGround::turns(-aside, aside).empty());
    EXPECT_FALSE(WalkGround::turns(up - aside, up + aside).empty());
    EXPECT_FALSE(WalkGround::turns(up - aside, up + aside * 2.0f + axisUp).empty()); // as near as he comes
}

TEST_F(NavigationTest, WhoeverHasSqueezedInBehindAStallIsLedRoundIt) {
    // The stall ends at z = 1.25 and the block behind it begins at 2.2, which leaves a gap of 0.95
    // m with the start at 1.7 in it.
    box({0, 2, 0}, {3.3f, 4, 2.5f});
    box({0, 1, 6.2f}, {20, 2, 8});
    make("WalkGround.size: [20, 4, 20]\nBoxCollider: { size: [20, 1, 20], center: [0, -0.5, 0] }");
    const vec3 behind(0.3f, 0, 1.7f), counter(0, 0, -1.7f);
    const std::vector<vec3> way = WalkGround::turns(behind, counter);
    ASSERT_GE(way.size(), 2u);
    // Half the stall's width is 1.65, so the first turn must lie beyond one of its sides. Either
    // side will do.
    EXPECT_GT(std::abs(way[0].x), 1.65f);
}

TEST_F(NavigationTest, TheSceneKeepsItsMeshAsLongAsItFits) {
    // A cache of its own: other programs may be at the common one.
    const char* common = std::getenv("XDG_CACHE_HOME");
    // The value is copied because setenv() may overwrite what getenv() pointed to. The pointer
    // itself serves later just to tell unset from empty.
    const std::string before = common ? common : "";
    const auto folder = std::filesystem::temp_directory_path() / format("ways{}", getpid());
    setenv("XDG_CACHE_HOME", folder.c_str(), 1);

    // Builds the scene, asks for a way and ends the scene again, so each call has to get its mesh
    // anew. Two corners are the start and end of a straight way.
    auto cornersOfAWay = [] {
        make("WalkGround.size: [40, 20, 40]\nBoxCollider: { size: [40, 1, 40], center: [0, -0.5, 0] }");
        const size_t corners = WalkGround::around(vec3(0))->mesh().path({-5, 0, 0}, {5, 0, 0}).size();
        Lifecycle::endAll(Lifecycle::sceneRoots());
        return corners;
    };
    EXPECT_EQ(cornersOfAWay(), 2u);
    std::filesystem::path file;
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) file = entry.path();
    const auto written = std::filesystem::last_write_time(file);
    EXPECT_EQ(cornersOfAWay(), 2u);
    // The same write time shows that the second scene left the stored mesh as it was.
    EXPECT_EQ(std::filesystem::last_write_time(file), written);
    std::filesystem::resize_file(file, 1000);
    EXPECT_EQ(cornersOfAWay(), 2u);
    // The wall lies across the way from z = -5 to 5. A stored mesh taken without comparing the
    // scene would still give two corners.
    box({0, 1, 0}, {1, 2, 10});
    EXPECT_GT(cornersOfAWay(), 2u);

    std::filesystem::remove_all(folder);
    // The environment belongs to the whole process, so the old value comes back for later tests,
    // or the variable is removed if there was none.
    common ? setenv("XDG_CACHE_HOME", before.c_str(), 1) : unsetenv("XDG_CACHE_HOME");
}
} // namespace
