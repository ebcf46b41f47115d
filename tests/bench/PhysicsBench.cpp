/*
 * Times physics work in small scenes: capsules, motors, rigid bodies, triggers and a ray. A Yard
 * builds the ground from a fixed seed, and its destructor ends all scene roots, so two yards must
 * not overlap in time. Figures that ask what something adds first time a step without it, then put
 * the bodies in, time the step again and subtract. Whatever isn't to be counted must therefore be
 * in the yard before that first timing.
 */
#include "engine/base/Random.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/KinematicMotor.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "tests/bench/Bench.h"

namespace {
// Runs in circles.
class Runner : public Component, public MotorController {
    COMPONENT(Runner, Component)
    void updateVelocity(vec3& velocity, float dt) override {
        const KinematicMotor& motor = *get<KinematicMotor>();
        // On stable ground the direction turns by 2 degrees a call, so 180 calls make a circle.
        // With steps of 0.02 s at 4.5 m/s that is 16.2 m round and about 5 m across, which keeps a
        // runner near its starting place. In the air the sideways speed stays and only the fall
        // grows.
        if (motor.ground.stable)
            velocity = motor.tangent(angleAxis(turned += 2, axisUp) * axisForward, motor.ground.normal) * 4.5f;
        else
            velocity.y -= 30 * dt;
    }
    float turned = 0;
};
DESCRIBE(Runner) {}

// Hills with craters, and whatever a figure adds.
struct Yard {
    // The fixed seed gives the same craters and places in each run; one more draw in between
    // shifts those that follow.
    Random random{1};
    explicit Yard(int craters = 60) {
        // Without craters there are no hills either: Yard(0) is a plain.
        auto yard = make("layer: Terrain\nTerrainCollider: {}\nTerrainRuntime.ground: { size: [60, 60], depth: 40" +
                         std::string(craters ? ", hills: 1 }" : " }"));
        for (int i = 0; i < craters; i++)
            yard->get<TerrainRuntime>()->modify({.position = place(1), .size = random.range(1.f, 3.f)});
    }
    ~Yard() { Lifecycle::endAll(Lifecycle::sceneRoots()); }
    Ref<SceneObject> make(std::string_view text, vec3 position = vec3(0)) {
        return World::instantiate(Template::fromText("thing", text), position, noRotation);
    }
    // The braces fix the order of the draws, x before z, which a function call's arguments would
    // not.
    vec3 place(float height) { return {random.range(-20.f, 20.f), height, random.range(-20.f, 20.f)}; }
};

FIGURE("physics: a walking character, per frame", 20, "us") {
    Yard yard;
    auto walker = yard.make("layer: Player\nCapsuleMover: {}", {0, 5, 0})->get<CapsuleMover>();
    // Up to ten metres down in small moves, to be on the ground before the timing starts.
    for (int i = 0; i < 100; i++) walker->move({0, -0.1f, 0});
    return microseconds([&] {
               // 1,000 moves of 0.08 m, each turned 0.36 degrees further, close a circle of about
               // 80 m, so the next round begins near where this one did. The small move down lets
               // the walker follow ground that falls away.
               for (int i = 0; i < 1000; i++) {
                   walker->move(angleAxis(float(i) * 0.36f, axisUp) * vec3(0, 0, 0.08f));
                   walker->move({0, -0.02f, 0});
               }
           }) /
           1000;
}
// Ten metres a frame, as after a long fall at 600 m/s; beside the middle of the shaft its bumpy wall is in the way.
double falling(float beside) {
    Yard yard;
    auto deep = yard.make("layer: Terrain\nTerrainCollider: {}\nTerrainRuntime.ground: { size: [20, 20], depth: 90 }",
                          {100, 0, 0});
    // One crater a metre, from 0 down to -84.
    for (int depth = 0; depth < 85; depth++)
        deep->get<TerrainRuntime>()->modify({.position = {100, -depth, 0}, .size = 0.9f});
    auto faller = yard.make("layer: Player\nCapsuleMover: {}")->get<CapsuleMover>();
    return microseconds([&] {
               // Back to the top for each timing. Eight moves of 10 m from a height of 2 end at
               // -78 at the deepest, above the lowest crater, so no landing at the bottom is
               // counted.
               faller->object().setPosition({100 + beside, 2, 0});
               for (int i = 0; i < 8; i++) faller->move({0, -10, 0});
           }) /
           8;
}
FIGURE("physics: falling 10 m in a narrow shaft, per frame", 20, "us") { return falling(0); }
FIGURE("physics: falling 10 m along a shaft's wall, per frame", 20, "us") { return falling(0.4f); }
const char* const runner = "layer: Player\nKinematicMotor.center: [0, 0.8, 0]\nRunner: {}";
// What a motor adds to each step.
double motorStep(Yard& yard, const std::vector<vec3>& places, const std::function<void(KinematicMotor&)>& before = {}) {
    // Holds the ground and whatever colliders the caller has added, so these have to be there
    // before the call.
    const double empty = microseconds([&] { Frame::run(0.02); });
    std::vector<Ref<KinematicMotor>> motors;
    for (vec3 place : places) motors.push_back(yard.make(runner, place)->get<KinematicMotor>());
    // Two seconds to land and start running.
    for (int i = 0; i < 100; i++) Frame::run(0.02);
    return (microseconds([&] {
                // This is inside the timing, so its own cost counts as the motors'.
                if (before)
                    for (auto& motor : motors) before(*motor);
                Frame::run(0.02);
            }) -
            empty) /
           double(places.size());
}
std::vector<vec3> places(Yard& yard, float height) {
    std::vector<vec3> places;
    for (int i = 0; i < 20; i++) places.push_back(yard.place(height));
    return places;
}
FIGURE("physics: a motor on a floor, per step", 15, "us") {
    Yard yard;
    // 1 m thick around a height of 20, the floor has its top at 20.5, and the motors start 2 cm
    // above it.
    yard.make("layer: Ground\nBoxCollider.size: [60, 1, 60]", {0, 20, 0});
    return motorStep(yard, places(yard, 20.52f));
}
FIGURE("physics: a motor on hills with craters, per step", 40, "us") {
    Yard yard;
    return motorStep(yard, places(yard, 4));
}
FIGURE("physics: a motor falls at 600 m/s, 1,000 colliders", 30, "us") {
    Yard yard;
    for (int i = 0; i < 1000; i++)
        yard.make("layer: Ground\nBoxCollider.size: [1, 1, 1]", yard.place(yard.random.range(10.f, 300.f)));
    // In the timed steps a motor starts from 200 again and falls at most about 12 m (600 m/s for
    // 0.02 s), so it doesn't get down to the hills.
    return motorStep(yard, places(yard, 4), [](KinematicMotor& motor) {
        motor.baseVelocity = {0, -600, 0};
        motor.setPosition({motor.position().x, 200, motor.position().z}, false);
    });
}
FIGURE("physics: a rolling bomb, per step", 5, "us") {
    Yard yard;
    const double empty = microseconds([&] { Frame::run(0.02); });
    std::vector<Ref<RigidBody>> bombs;
    for (int i = 0; i < 100; i++)
        bombs.push_back(
            yard.make("layer: Bomb\nSphereCollider.radius: 0.25\nRigidBody: { continuous: true }", yard.place(3))
                ->get<RigidBody>());
    for (int i = 0; i < 50; i++) Frame::run(0.02);
    // The sideways speed points to the middle and is a tenth of the distance, 2 m/s at x = 20; the
    // speed of the fall is kept.
    return (microseconds([&] {
                for (auto& bomb : bombs) // none may fall asleep or leave the yard
                    bomb->setVelocity(vec3(0, bomb->velocity().y, 0) - bomb->object().position() * vec3(0.1f, 0, 0.1f));
                Frame::run(0.02);
            }) -
            empty) /
           100;
}
FIGURE("physics: 150 triggers and 20 characters, per step", 30, "us") {
    Yard yard;
    const double empty = microseconds([&] { Frame::run(0.02); });
    for (int i = 0; i < 150; i++) yard.make("BoxCollider: { size: [2, 2, 2], trigger: true }", yard.place(0));
    for (int i = 0; i < 20; i++) yard.make("layer: Player\nCapsuleMover: {}", yard.place(0));
    // Not divided: this is what the triggers and characters add together.
    return microseconds([&] { Frame::run(0.02); }) - empty;
}
FIGURE("physics: 100 bombs at rest on hills, per step", 25, "us") {
    Yard yard;
    const double empty = microseconds([&] { Frame::run(0.02); });
    for (int i = 0; i < 100; i++)
        yard.make("layer: Bomb\nSphereCollider.radius: 0.25\nRigidBody: { continuous: true }", yard.place(3));
    // Twenty seconds to come to rest. The result is for the 100 bombs together.
    for (int i = 0; i < 1000; i++) Frame::run(0.02);
    return microseconds([&] { Frame::run(0.02); }) - empty;
}
FIGURE("physics: 1,000 balls roll over a plain, per step", 3.5, "ms") {
    Yard yard(0);
    std::vector<Ref<RigidBody>> balls;
    // Rows of 32, 1.5 m apart, from -24 to 22.5 both ways; the last row has only 8.
    for (int i = 0; i < 1000; i++)
        balls.push_back(yard.make("SphereCollider.radius: 0.25\nRigidBody: {}",
                                  {float(i % 32) * 1.5f - 24, 0.3f, float(i / 32) * 1.5f - 24})
                            ->get<RigidBody>());
    auto roll = [&] {
        // The speed is 0.2 m/s for each metre from the middle, 4 m/s at 20 m, so the balls turn
        // like one disc and don't bunch up.
        for (auto& ball : balls) // round the middle
            ball->setVelocity(glm::cross(axisUp, ball->object().position()) * 0.2f + vec3(0, ball->velocity().y, 0));
        Frame::run(0.02);
    };
    for (int i = 0; i < 100; i++) roll();
    return milliseconds(roll);
}
// Most of what stands around never moves: only what does may cost.
struct Crowd : Yard {
    Crowd() {
        for (int i = 0; i < 4000; i++) make("BoxCollider: {}", place(5));
    }
};
FIGURE("physics: a ray among 4,000 colliders", 3, "us") {
    Crowd crowd;
    float turn = 0;
    // Each ray points one degree further round than the last, so that no single direction decides
    // the figure.
    return microseconds([&] { Physics::castRay({0, 8, 0}, fromEuler(30, turn++, 0) * axisForward, 20); });
}
} // namespace
