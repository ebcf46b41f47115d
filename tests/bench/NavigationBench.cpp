/*
 * Times the making, checking, loading and searching of a walkable mesh, and a crowd that walks on
 * one. Each figure builds the same Park, dug ground with boxes, and most of them bake a mesh from
 * it before the clock starts. In the last figure the scene holds its own WalkGround, on which
 * Ramblers ask their PathAgent for a direction and their motor carries it out.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/navigation/PathAgent.h"
#include "engine/navigation/WalkGround.h"
#include "engine/physics/KinematicMotor.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "tests/bench/Bench.h"

namespace {
// Goes from place to place.
class Rambler : public Component, public MotorController {
    COMPONENT(Rambler, Component)
public:
    static vec3 somewhere() { return {chance.range(-25.f, 25.f), 0, chance.range(-25.f, 25.f)}; }

private:
    // The agent says where to go, the motor what it stands on. A wish of zero means there is no
    // way to follow, and a new goal is then drawn only now and then, so that the 60 do not all
    // search in the same frame.
    void updateVelocity(vec3& velocity, float dt) override {
        const KinematicMotor& motor = *get<KinematicMotor>();
        PathAgent& agent = *get<PathAgent>();
        const vec3 wish = agent.desiredVelocity();
        if (wish == vec3(0) && chance.range(0, 50) == 0) agent.setDestination(somewhere());
        // On firm ground the wish is laid along the slope and given its full length again, so a
        // hill does not slow the walker. In the air it keeps its course and falls faster by 30 m/s
        // each second.
        if (motor.ground.stable)
            velocity = motor.tangent(wish, motor.ground.normal) * glm::length(wish);
        else
            velocity.y -= 30 * dt;
    }
    static inline Random chance{4};
};
DESCRIBE(Rambler) {}

// Dug ground with boxes on it, as large as the yard of a minigame.
struct Park {
    const Bounds area{{-28, -10, -28}, {28, 10, 28}};
    // A fixed seed: every Park has the same craters and boxes, and times can be compared from run
    // to run.
    Random random{1};
    Ref<TerrainRuntime> ground;
    explicit Park(int craters = 40) {
        ground = make("layer: Terrain\nTerrainCollider: {}\nTerrainRuntime.ground: { size: [60, 60], depth: 20 }")
                     ->get<TerrainRuntime>();
        for (int i = 0; i < craters; i++) ground->modify({.position = place(1), .size = random.range(1.f, 3.f)});
        for (int i = 0; i < 30; i++) make("BoxCollider.size: [3, 4, 1]", place(1));
    }
    // Ends the whole scene, not just the objects made here, so two parks cannot live side by side.
    ~Park() { Lifecycle::endAll(Lifecycle::sceneRoots()); }
    Ref<SceneObject> make(std::string_view text, vec3 position = vec3(0)) {
        return World::instantiate(Template::fromText("thing", text), position,
                                  angleAxis(position.x * 50, axisUp)); // any way round
    }
    vec3 place(float height) { return {random.range(-25.f, 25.f), height, random.range(-25.f, 25.f)}; }
};

FIGURE("walking ways: make the mesh of 56 x 56 m", 250, "ms") {
    Park park;
    return milliseconds([&] { WalkMesh::bake(park.area); });
}
FIGURE("walking ways: see that it still fits", 40, "ms") {
    Park park;
    return milliseconds([&] { WalkMesh::sourceOf(park.area, {}); });
}
FIGURE("walking ways: load and check it", 1, "ms") {
    Park park;
    const std::string bytes = WalkMesh::bake(park.area).save();
    WalkMesh mesh;
    return milliseconds([&] { WalkMesh::load(bytes, mesh); });
}
// Each way on its own, as the best of many tries.
std::vector<double> ways() {
    Park park;
    const WalkMesh mesh = WalkMesh::bake(park.area);
    std::vector<double> times;
    for (int i = 0; i < 100; i++) {
        // Both ends are drawn before the clock starts, so all repeats of one measurement search
        // the same way.
        const vec3 from = park.place(0), to = park.place(0);
        times.push_back(microseconds([&] { mesh.path(from, to); }));
    }
    return times;
}
FIGURE("walking ways: find one, mean", 20, "us") {
    double sum = 0;
    // The 100 is the number of tries in ways; change both together.
    for (double time : ways()) sum += time / 100;
    return sum;
}
FIGURE("walking ways: find one, worst of 100", 500, "us") { return std::ranges::max(ways()); }
FIGURE("walking ways: nearest place within 2 m", 2, "us") {
    Park park;
    const WalkMesh mesh = WalkMesh::bake(park.area);
    return microseconds([&] {
               // One search is very short, so 100 are timed together and divided afterwards.
               // Drawing the places is part of the time.
               for (int i = 0; i < 100; i++) mesh.nearestWalkable(park.place(0.5f), 2);
           }) /
           100;
}
FIGURE("walking ways: 60 who walk them, per frame", 1, "ms") {
    Park park;
    park.make("WalkGround.size: [56, 20, 56]");
    for (int i = 0; i < 60; i++)
        park.make("layer: NPC\nKinematicMotor.center: [0, 0.8, 0]\nRambler: {}\nPathAgent: {}", park.place(3));
    // 200 steps of 0.02 s are four seconds, in which the walkers fall from 3 m, land and set off.
    // Only then are 50 frames timed and their mean taken.
    for (int i = 0; i < 200; i++) Frame::run(0.02);
    return milliseconds([&] {
               for (int i = 0; i < 50; i++) Frame::run(0.02);
           }) /
           50;
}
} // namespace
