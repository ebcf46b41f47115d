/*
 * Puts a character with a KinematicMotor on slopes, stairs, edges, moving platforms and craters
 * and checks where it ends up. Driver is its controller: the tests set its wish, the motor asks it
 * for a velocity and reports the ground, and Driver counts landings, leavings and steps without
 * firm ground. Ferry is the platform to ride on. Most tests call settle() before they measure, so
 * that the first landing isn't counted.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/physics/KinematicMotor.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"

namespace {
// Fifty steps make a second, so a wish of 4.5 m/s moves 0.09 m a step.
constexpr float dt = 0.02f;

// Walks as it is told, jumps at 11 m/s, and falls with a little drag; counts what the motor tells it.
class Driver : public Component, public MotorController {
    COMPONENT(Driver, Component)
public:
    vec3 wish{0};
    bool jump = false;
    // Landings and leavings count changes, unstable counts the steps without firm ground.
    int landings = 0, leavings = 0, unstable = 0;
    float fall = 0; // speed when it last landed
    Ref<Collider> ghost;
    bool climbs = false; // goes as it wishes, ground or not

    void postGrounding(float) override {
        const Ref<KinematicMotor> motor = get<KinematicMotor>();
        // A landing is firm ground now and none a step ago, a leaving is the reverse. Both need
        // the motor to keep the last step's ground.
        const bool stands = motor->ground.stable, stood = motor->lastGround.stable;
        landings += stands && !stood;
        leavings += stood && !stands;
        unstable += !stands;
        // The base velocity still holds the speed of the fall here, before updateVelocity()
        // replaces it with the walking speed.
        if (stands && !stood) fall = -motor->baseVelocity.y;
    }
    void updateVelocity(vec3& velocity, float dt) override {
        const Ref<KinematicMotor> motor = get<KinematicMotor>();
        // Climbing comes before the look at the ground, so neither gravity nor a slope changes the
        // wish.
        if (climbs) return void(velocity = wish);
        if (!motor->ground.stable) {
            // Gravity takes 0.6 m/s a step, then drag divides by 1.002: 11 becomes 10.4 / 1.002,
            // about 10.38. Dividing can't turn the velocity round, however long the step.
            velocity = (velocity - axisUp * 30.f * dt) / (1 + 0.1f * dt);
            return;
        }
        velocity = motor->tangent(wish, motor->ground.normal) * glm::length(wish);
        // The request is cleared as it is read, so it gives one jump. In the air the code above
        // returns first, and a request waits for the next firm ground.
        if (!std::exchange(jump, false)) return;
        // Without this the motor could hold the character to the ground it is just leaving. The
        // sideways speed of the walk is kept, as only the height speed is set.
        motor->forceUnground();
        velocity.y = 11;
    }
    // While no ghost is set this compares with null, so everything collides.
    bool collides(Collider& other) override { return &other != ghost.get(); }
};
DESCRIBE(Driver) {}

// A platform; moved in steps or in frames.
class Ferry : public Component {
    COMPONENT(Ferry, Component)
public:
    // The offset is swing * sin(t), so its speed is swing * cos(t), which is greatest in the
    // middle of the way.
    vec3 swing{0};  // m/s at most
    float turn = 0; // degrees a second
    bool inFrames = false;
    // Each platform counts from its own creation and so starts in the middle at full speed.
    double begin = gameClock.time;
    void go() {
        // The pose follows from the clock alone, not from the pose before, so steps and frames
        // give the same path and no error adds up.
        const float t = float(gameClock.time - begin);
        object().setPose(vec3(0, 5, 0) + swing * std::sin(t), angleAxis(turn * t, axisUp));
    }

private:
    void onStep(float) override {
        if (!inFrames) go();
    }
    void onFrame() override {
        if (inFrames) go();
    }
};
DESCRIBE(Ferry) {}

struct MotorTest : testing::Test {
    Ref<SceneObject> make(std::string_view text, vec3 position = vec3(0), quat rotation = noRotation) {
        return World::instantiate(Template::fromText("thing", text), position, rotation);
    }
    Ref<SceneObject> box(vec3 center, vec3 size, quat rotation = noRotation) {
        Ref<SceneObject> box = make("layer: Ground\nBoxCollider: {}", center, rotation);
        // The size is set after the collider exists, so one template serves for boxes of any size.
        box->get<BoxCollider>()->setSize(size);
        return box;
    }
    // Standing with its soles there.
    Ref<KinematicMotor> character(vec3 soles) {
        return make("layer: Player\nKinematicMotor.center: [0, 0.8, 0]\nDriver: {}", soles)->get<KinematicMotor>();
    }
    static Driver& driver(const Ref<KinematicMotor>& motor) { return *motor->get<Driver>(); }
    void steps(int count) {
        for (int i = 0; i < count; i++) Frame::run(dt);
    }
    // Forgets how it came to stand.
    void settle(const Ref<KinematicMotor>& motor, int count = 10) {
        // The steps come first and the counters are cleared after them, so the landing from the
        // starting height is forgotten.
        steps(count);
        Driver& d = driver(motor);
        d.landings = d.leavings = d.unstable = 0;
    }
};

TEST_F(MotorTest, JumpsAsHighAndAsLongAsPlanned) {
    box({0, -0.5f, 0}, {20, 1, 20});
    auto motor = character({0, 0.02f, 0});
    settle(motor);
    const float ground = motor->position().y;
    driver(motor).jump = true;
    float apex = 0, when = 0;
    // The jump step moves at 11 m/s, the next at about 10.38, and the 19th is the last that still
    // rises: 19 * 0.02 = 0.38 s. The speeds add up to about 104, times 0.02 gives 2.08 m. Sixty
    // steps leave time to land.
    for (int i = 1; i <= 60; i++) {
        steps(1);
        if (const float height = motor->position().y - ground; height > apex) apex = height, when = float(i) * dt;
    }
    EXPECT_NEAR(apex, 2.08f, 0.02f);
    EXPECT_NEAR(when, 0.38f, 0.001f);
    EXPECT_EQ(driver(motor).leavings, 1);
    EXPECT_EQ(driver(motor).landings, 1);
    // Drag and whole steps keep the landing speed from being exactly 11. The tolerance is a little
    // more than one step of gravity.
    EXPECT_NEAR(driver(motor).fall, 11, 0.7f);
    EXPECT_NEAR(motor->position().y, ground, 0.001f);
}

TEST_F(MotorTest, WalksSlopesAsFastAsLevelGround) {
    // The limit lies between 58 and 62 degrees. Negative slopes lead downhill, where the character
    // must stay on the ground and not hop.
    for (float slope : {0.f, 20.f, 40.f, 58.f, -20.f, -40.f, -58.f, 62.f, 75.f}) {
        const quat tilt = angleAxis(-slope, axisRight);
        // The centre is moved half a thickness along the tilted normal, so the top passes through
        // the origin at each angle.
        auto ramp = box(tilt * vec3(0, -0.5f, 0), {20, 1, 60}, tilt);
        auto foot = box({0, -0.5f, -30}, {20, 1, 60}); // steep ones are met from level ground
        const bool climbs = std::abs(slope) < 60;
        if (climbs) World::destroy(foot);
        // On steep slopes it starts 3 m ahead of the ramp on level ground, on the others right on
        // the slope.
        auto motor = character(climbs ? vec3(0, 0.1f, 0) : vec3(0, 0.1f, -3));
        settle(motor, 50);
        const vec3 start = motor->position();
        steps(50);
        // The comparison is exact: standing still on a slope must not add up even the smallest
        // slide.
        EXPECT_EQ(motor->position(), start) << slope << ": it drifts";
        driver(motor).wish = {0, 0, 4.5f};
        // A jump mustn't help it up a steep slope either.
        if (!climbs) driver(motor).jump = true;
        steps(200);
        if (climbs) {
            // 200 steps are 4 seconds, and 4 * 4.5 = 18 m measured along the slope, not on the
            // map.
            EXPECT_NEAR(glm::distance(motor->position(), start), 18, 0.02f) << slope;
            EXPECT_EQ(driver(motor).unstable, 0) << slope;
        } else
            EXPECT_LT(motor->position().y, start.y + 0.1f) << slope;
        World::destroy(&motor->object());
        World::destroy(ramp);
        if (!climbs) World::destroy(foot);
        steps(1);
    }
}

TEST_F(MotorTest, TakesStepsAndStairs) {
    box({0, -0.5f, 0}, {60, 1, 60});
    // The heights lie on both sides of the 0.3 m that the motor steps onto. The ledge begins at z
    // = 2 and fifty steps could go 4.5 m, so a character below 0.25 m was stopped by it.
    for (float height : {0.29f, 0.32f}) {
        auto ledge = box({0, height / 2, 4}, {4, height, 4});
        auto motor = character({0, 0.02f, 0});
        settle(motor);
        driver(motor).wish = {0, 0, 4.5f};
        steps(50);
        EXPECT_EQ(motor->position().y > 0.25f, height < 0.3f) << height;
        World::destroy(ledge);
        World::destroy(&motor->object());
    }
    for (int i = 0; i < 10; i++) box({10, 0.125f + 0.25f * float(i), 4.5f + 0.3f * float(i)}, {4, 0.25f, 5});
    auto motor = character({10, 0.02f, 0});
    settle(motor);
    driver(motor).wish = {0, 0, 4.5f};
    // 60 * 0.09 = 5.4 m leads past the last front at z = 4.7. The soles rest 0.01 above the top at
    // 2.5.
    steps(60);
    EXPECT_NEAR(motor->position().y, 2.51f, 0.02f);
    driver(motor).wish = {0, 0, -4.5f};
    // 6.3 m back end at z = -0.9, in front of the stairs. No step without firm ground is allowed,
    // so each drop of 0.25 m has to be walked down, not fallen.
    steps(70);
    EXPECT_NEAR(motor->position().y, 0.01f, 0.02f);
    EXPECT_EQ(driver(motor).unstable, 0);
}

TEST_F(MotorTest, LeavesEdgesOnTheLevel) {
    box({0, -2, 0}, {10, 4, 10});
    // The block ends at z = 5. With its middle up to 0.29 m beyond the edge the character still
    // stands, at 0.33 it falls.
    for (float beyond : {0.1f, 0.2f, 0.29f, 0.33f}) {
        auto motor = character({0, 0.02f, 5 + beyond});
        steps(100);
        EXPECT_EQ(motor->position().y > -0.3f, beyond < 0.3f) << beyond;
        World::destroy(&motor->object());
    }
    auto motor = character({0, 0.02f, 0});
    settle(motor);
    driver(motor).wish = {0, 0, 5};
    while (!driver(motor).leavings) steps(1);
    // In the step that leaves the edge it may have sunk by less than 0.07 m and must keep its
    // walking speed, so it goes off level and isn't pulled down round the edge.
    EXPECT_GT(motor->position().y, -0.07f);
    EXPECT_GT(motor->baseVelocity.y, -1);
    EXPECT_NEAR(motor->baseVelocity.z, 5, 0.1f);
}

TEST_F(MotorTest, NoFallIsTooFast) {
    box({0, -0.1f, 0}, {40, 0.2f, 40});
    Random random(2);
    int through = 0;
    for (int i = 0; i < 200; i++) {
        auto motor = character({random.range(-15.f, 15.f), random.range(0.1f, 60.f), random.range(-15.f, 15.f)});
        // Every other character moves without solveMovement, so for those finding the ground has
        // to catch the fall.
        motor->solveMovement = i % 2;
        // 600 m/s are 12 m a step, sixty times the thickness of the floor. From 60 m up it arrives
        // after about five steps, so ten are enough.
        motor->baseVelocity = {0, -600, 0};
        steps(10);
        // The soles have to rest 0.01 above the floor, and the ground must count as firm.
        through += std::abs(motor->position().y - 0.01f) > 0.002f || !motor->ground.stable;
        World::destroy(&motor->object());
    }
    EXPECT_EQ(through, 0);
}

TEST_F(MotorTest, RidesOnWhateverMoves) {
    struct Case {
        vec3 swing;
        float turn;
    };
    for (bool inFrames : {false, true})
        for (const Case& c : {Case{{5, 0, 0}, 0}, Case{{0, 4, 0}, 0}, Case{vec3(0), 90}, Case{{5, 4, 0}, 90}}) {
            auto platform = make("layer: Ground\nBoxCollider.size: [8, 1, 8]\nFerry: {}", {0, 5, 0});
            Ferry& ferry = *platform->get<Ferry>();
            ferry.swing = c.swing, ferry.turn = c.turn, ferry.inFrames = inFrames;
            // One frame lets the platform take its own pose before the character is put on it.
            Frame::run(dt);
            // Half the platform's height is 0.5, and 0.02 is left to settle. Standing off the
            // centre makes a turn carry the character round, not just spin it.
            auto motor = character(platform->position() + vec3(2, 0.52f, 1));
            settle(motor);
            // Place and direction are kept in the platform's own space, where a perfect rider
            // doesn't move at all.
            const vec3 place = platform->toLocal(motor->object().position());
            const vec3 ahead = platform->directionToLocal(motor->object().forward());
            float drift = 0;
            for (int i = 0; i < 600; i++) {
                // Frames of 1/60 s don't fit steps of 1/50 s, so the shown pose mostly lies
                // between two steps. It has to match the platform there as well, for ten seconds.
                Frame::run(1 / 60.0);
                drift = std::max(drift, glm::distance(platform->toLocal(motor->object().position()), place));
                drift = std::max(drift, glm::distance(platform->directionToLocal(motor->object().forward()), ahead));
            }
            EXPECT_LT(drift, 0.0003f) << inFrames << " " << c.swing.x << " " << c.swing.y << " " << c.turn;
            EXPECT_EQ(driver(motor).unstable, 0);
            if (c.swing.x && !c.turn) {
                driver(motor).jump = true; // it takes the platform's speed along
                // 1.2 seconds are longer than the jump, so it must have come down again.
                steps(60);
                EXPECT_EQ(driver(motor).landings, 1);
            }
            World::destroy(platform);
            World::destroy(&motor->object());
        }
}

TEST_F(MotorTest, IsShownOnItsWayAndGoesWhereItIsPut) {
    box({0, -0.5f, 0}, {100, 1, 100});
    auto motor = character({0, 0.02f, -20});
    settle(motor);
    driver(motor).wish = {0, 0, 4.5f};
    // A few steps bring the walk to an even speed before frames are compared.
    steps(5);
    float last = 0;
    for (int i = 0; i < 60; i++) {
        Frame::run(1 / 60.0);
        const float z = motor->object().position().z;
        // 4.5 / 60 = 0.075 m a frame, though some frames hold one step and others two or none. The
        // first two are left out: there is nothing to compare with yet, and the change from whole
        // steps to shorter frames comes first.
        if (i > 1) EXPECT_NEAR(z - last, 0.075f, 0.0002f) << i;
        last = z;
    }
    // Written by hand, or by the motor: at once, and not as a glide.
    driver(motor).wish = vec3(0);
    // It has to stand still first, or leftover movement would blur the exact comparisons below.
    steps(2);
    motor->object().setPosition({30, 0.02f, 0});
    EXPECT_EQ(motor->position().x, 30);
    // This frame is shorter than a step. A position written by hand must not be blended with the
    // old one in it.
    Frame::run(0.005);
    EXPECT_EQ(motor->object().position().x, 30);
    // With false the new place is shown at once.
    motor->setPosition({-30, 0.02f, 0}, false);
    EXPECT_EQ(motor->object().position().x, -30);
    steps(1);
    EXPECT_EQ(motor->position().x, -30);
    while (Frame::betweenSteps() > 0.5f) Frame::run(0.004);
    // Without the false, the shown position glides. The wait above leaves room before the next
    // step, so the short frame catches it strictly between -30 and -29.
    motor->setPosition({-29, 0.02f, 0});
    Frame::run(0.004);
    EXPECT_GT(motor->object().position().x, -30);
    EXPECT_LT(motor->object().position().x, -29);
}

TEST_F(MotorTest, PassesWhatItsControllerLetsThrough) {
    box({0, -0.5f, 0}, {100, 1, 100});
    auto wall = box({0, 1, 3}, {4, 2, 0.5f});
    auto motor = character({0, 0.02f, 0});
    settle(motor);
    driver(motor).wish = {0, 0, 4.5f};
    steps(60);
    // The wall begins at z = 2.75, and 60 steps could go 5.4 m, so it has been stopped by it.
    EXPECT_LT(motor->position().z, 2.5f);
    // Pushing against the wall must not build up speed that would be let loose later.
    EXPECT_LT(motor->baseVelocity.z, 4.6f);
    driver(motor).ghost = wall->get<Collider>();
    steps(60);
    EXPECT_GT(motor->position().z, 4);
}

TEST_F(MotorTest, ClimbsWithoutGround) {
    box({0, 3, 0}, {4, 1, 4}); // a roof
    auto motor = character(vec3(0));
    // With both switched off the motor neither stops at the roof nor looks for ground, so the mark
    // set by hand below stays and no landing or leaving is counted.
    motor->solveMovement = motor->solveGround = false;
    motor->ground.stable = true;
    driver(motor).climbs = true;
    driver(motor).wish = {0, 2, 0};
    // 100 * 0.04 = 4 m, straight through the roof, whose top is at 3.5.
    steps(100);
    EXPECT_NEAR(motor->position().y, 4, 0.01f);
    EXPECT_EQ(driver(motor).landings + driver(motor).leavings, 0);
    // It is switched back above the roof, so it falls half a metre and lands 0.01 above the top.
    motor->solveMovement = motor->solveGround = true;
    driver(motor).climbs = false;
    steps(50);
    EXPECT_NEAR(motor->position().y, 3.51f, 0.01f);
    EXPECT_TRUE(motor->ground.stable);
}

TEST_F(MotorTest, WalksOverCraters) {
    auto ground = make("layer: Terrain\nTerrainCollider: {}\nTerrainRuntime.ground: { size: [60, 60], depth: 40 }")
                      ->get<TerrainRuntime>();
    Random random(5);
    for (int i = 0; i < 60; i++) {
        const float radius = random.range(0.9f, 3.f);
        // The centre lies 0.55 radii up, so with a radius of 2 it is at 1.1 and the lowest point
        // at 1.1 - 2 = -0.9: wide, shallow bowls, many of them overlapping.
        ground->modify(
            {.position = {random.range(-25.f, 25.f), radius * 0.55f, random.range(-25.f, 25.f)}, .size = radius});
    }
    auto motor = character({-20, 3, -20});
    settle(motor, 100);
    float yaw = 0, way = 0;
    int inside = 0;
    for (int i = 0; i < 3000; i++) {
        const vec3 before = motor->position();
        // Near the border it turns towards the middle, 20 degrees off, so that it crosses new
        // craters and doesn't go back and forth on one line.
        if (std::max(std::abs(before.x), std::abs(before.z)) > 25) yaw = yawOf(-before) + 20;
        driver(motor).wish = angleAxis(yaw, axisUp) * axisForward * 4.5f;
        steps(1);
        way += glm::distance(before, motor->position());
        // A point 0.1 m above the soles must not be in the earth, or the character has sunk in.
        inside += ground->field().solid(motor->position() + vec3(0, 0.1f, 0));
    }
    // Full speed would make 3000 * 0.09 = 270 m, so craters may cost it less than 10 m in a
    // minute's walk.
    EXPECT_GT(way, 260);
    EXPECT_EQ(inside, 0);
    // Sharp rims may lift it off now and then, but for no more than 40 of the 3000 steps.
    EXPECT_LE(driver(motor).unstable, 40);
}
} // namespace
