/*
 * Tries out the walking of a capsule by itself, without a world or objects. A Yard holds diggable
 * terrain and loose triangles and hands them out on request, and a Walker moves its capsule
 * through it twice a frame, sideways and then down, counting the frames spent off the ground. The
 * tests send walkers over hills, craters, steps, ramps and pits, or dig beneath them, and check
 * height, clearance and lost footing. Fixed seeds make the random yards repeatable.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/physics/CapsuleWalk.h"
#include "engine/terrain/TerrainField.h"

namespace {
constexpr float frame = 1 / 60.f;

// Ground to dig in and boxes to bump into.
struct Yard : Surroundings {
    TerrainField field;
    ChunkSet dirty;
    std::vector<Triangle> boxes, found;

    explicit Yard(float hills = 0)
        : field([&] {
              TerrainGround ground;
              ground.size = {63.5f, 63.5f};
              ground.hills = hills;
              return ground;
          }()) {}

    void dig(vec3 center, float radius) { field.dig(center, radius, 0, 1, dirty); }
    // Turned by `tilt` degrees, like a ramp that rises along x.
    void box(vec3 center, vec3 size, float tilt = 0) {
        const quat turn = angleAxis(tilt, axisForward);
        for (int axis = 0; axis < 3; axis++)
            for (float side : {-0.5f, 0.5f}) {
                vec3 out(0), u(0), v(0);
                out[axis] = side * size[axis];
                // The sign of side goes into u as well, so u x v points out of the box on both
                // faces of an axis: y x z gives +x, and -y x z gives -x.
                u[(axis + 1) % 3] = size[(axis + 1) % 3] * side;
                v[(axis + 2) % 3] = size[(axis + 2) % 3] * 0.5f;
                vec3 corner[4] = {out - u - v, out + u - v, out + u + v, out - u + v};
                for (vec3& c : corner) c = center + turn * c;
                boxes.push_back({corner[0], corner[1], corner[2]});
                boxes.push_back({corner[0], corner[2], corner[3]});
            }
    }
    void collect(const Bounds& box, TriangleSet& out) override {
        found.clear();
        field.triangles(box, found);
        for (const Triangle& t : found) out.add(t);
        for (const Triangle& t : boxes) out.add(t);
    }
};

// A character as the game moves it: a step to the side and one of gravity in every frame.
struct Walker {
    Yard& yard;
    vec3 center;
    CapsuleWalk walk;
    float fall = 0;
    int airFrames = 0;

    // The soles are 0.8 below the centre. The settling frames let the walker land, and airFrames
    // then starts from 0 so that this drop does not count. Tests that need him in the air pass 0.
    Walker(Yard& yard, vec3 soles, int settling = 200) : yard(yard), center(soles + vec3(0, 0.8f, 0)) {
        for (int i = 0; i < settling; i++) go(vec3(0));
        airFrames = 0;
    }
    void go(vec3 velocity) {
        walk.move(center, velocity * frame, yard);
        // On the ground a steady 1 m/s downwards, 0.017 m a frame, keeps him in touch when the way
        // leads down. In the air the speed grows by 9.81 / 60 = 0.16 m/s a frame.
        fall = walk.grounded ? 1 : fall + 9.81f * frame;
        walk.move(center, {0, -fall * frame, 0}, yard);
        airFrames += !walk.grounded;
    }
    float height() const { return center.y - 0.8f; }
    // Gives the distance of the first contact, negative when the capsule overlaps something, or
    // 0.1 when nothing is that near.
    float clearance() {
        TriangleSet near;
        std::vector<Contact> contacts;
        const Capsule body = Capsule::upright(center, walk.radius, walk.height);
        near.clear(center);
        yard.collect({body.bounds().min - 0.1f, body.bounds().max + 0.1f}, near);
        near.contacts(body, 0.1f, contacts);
        return contacts.empty() ? 0.1f : contacts[0].distance;
    }
};

vec3 heading(float yaw) { return angleAxis(yaw, axisUp) * axisForward; }

TEST(WalkTest, NeverLosesTheGroundOnTheWay) {
    struct Case {
        float hills;
        int craters;
        int slow; // frames under 90 % of the speed, in 100 m
    };
    for (const Case& c : {Case{0, 0, 0}, Case{2, 0, 0}, Case{0, 120, 40}}) {
        Yard yard(c.hills);
        Random random(5);
        for (int i = 0; i < c.craters; i++) {
            const float radius = random.range(0.9f, 3.f);
            // With its centre 0.55 radii above the ground a crater is 0.45 radii deep, and its rim
            // slopes by acos(0.55) = 57 degrees. That is just under the 58 degrees expected to be
            // climbable further down.
            yard.dig({random.range(-30.f, 30.f), radius * 0.55f, random.range(-30.f, 30.f)}, radius);
        }
        Walker walker(yard, {-25, 3, -20});
        float yaw = 0;
        int slow = 0;
        for (int i = 0; i < 1200; i++) {
            if (std::max(std::abs(walker.center.x), std::abs(walker.center.z)) > 27) yaw = yawOf(-walker.center) + 20;
            const vec3 before = walker.center;
            walker.go(heading(yaw) * 5.f);
            slow += glm::distance(walker.center, before) < 0.9f * 5 * frame;
        }
        EXPECT_EQ(walker.airFrames, 0) << c.hills << " m hills, " << c.craters << " craters";
        EXPECT_LE(slow, c.slow);
    }
}

TEST(WalkTest, StandsStillInPits) {
    for (float radius : {0.9f, 1.5f, 3.f}) {
        Yard yard;
        // The centre lies below the surface, so the walls lean over at the rim. For a radius of 3
        // it is at -1.1 and the bottom at -4.1.
        const vec3 pit(0.1f, -0.2f - radius * 0.3f, 0.13f);
        yard.dig(pit, radius);
        Walker walker(yard, {0.2f, 1, 0});
        const vec3 start = walker.center;
        for (int i = 0; i < 600; i++) walker.go(vec3(0));
        // Compared exactly: ten seconds of gravity must not make him creep at all.
        EXPECT_EQ(walker.center, start);
        for (int i = 0; i < 1200; i++) walker.go(heading(float(i) * 1.5f) * 4.f);
        EXPECT_LE(walker.airFrames, 9) << radius;

        float shaking = 0; // while it pushes against the wall
        for (int direction = 0; direction < 64; direction++) {
            Walker pusher(yard, {pit.x, 1, pit.z});
            for (int i = 0; i < 60; i++) pusher.go(heading(float(direction) * 5.625f) * 4.f);
            const vec3 before = pusher.center;
            for (int i = 0; i < 10; i++) pusher.go(heading(float(direction) * 5.625f) * 4.f);
            // Sixty-four directions times ten frames are 640, so the sum becomes the mean way per
            // frame. Walkers who got out of the pit add nothing.
            if (pusher.height() < 0) shaking += glm::distance(before, pusher.center) / 640;
        }
        EXPECT_LT(shaking, 0.0005f) << radius;
    }
}

TEST(WalkTest, ClimbsWhatItMayAndNothingElse) {
    struct Case {
        float step, ramp; // height of a step, or degrees
        float speed;
        bool climbs;
    };
    for (const Case& c : {Case{0.29f, 0, 5, true}, Case{0.29f, 0, 0.5f, true}, Case{0.35f, 0, 5, false},
                          Case{0, 58, 5, true}, Case{0, 62, 5, false}}) {
        Yard yard;
        if (c.step)
            yard.box({5, c.step / 2, 0}, {4, c.step, 4});
        else
            yard.box({5, 0, 0}, {8, 2, 6}, c.ramp);
        Walker walker(yard, {2, 0.1f, 0});
        float highest = 0;
        // Slower walkers get more frames, so that each covers 10 m: 600 at 1/60 of 5 m/s, or 1200
        // at...
        for (int i = 0; i < int(120 * 5 / c.speed); i++) {
            walker.go({c.speed, 0, 0});
            highest = std::max(highest, walker.height());
        }
        EXPECT_EQ(highest > 0.2f, c.climbs) << c.step << " m, " << c.ramp << " degrees, highest " << highest;
    }
    Yard yard;
    // Ten stairs, 0.25 high and 0.3 deep: their fronts run from x = 2 to 4.7 and the last top is
    // at 2.5. The expected 2.51 includes the gap of 0.01 that a walker keeps to the ground.
    for (int i = 0; i < 10; i++) yard.box({4.5f + 0.3f * float(i), 0.125f + 0.25f * float(i), 0}, {5, 0.25f, 4});
    Walker walker(yard, {0, 0.1f, 0});
    while (walker.center.x < 5.5f && walker.airFrames == 0) walker.go({5, 0, 0});
    EXPECT_NEAR(walker.height(), 2.51f, 0.02f);
    while (walker.center.x > 0 && walker.airFrames == 0) walker.go({-5, 0, 0});
    EXPECT_NEAR(walker.height(), 0.01f, 0.02f);
    EXPECT_EQ(walker.airFrames, 0);
}

TEST(WalkTest, ClimbsLowStepsFromAnySide) {
    for (float angle : {3.f, 10.f, 30.f, 60.f, 90.f}) { // between the way and the step's edge
        Yard yard;
        yard.box({0, 0.1f, 10}, {40, 0.2f, 20});
        Walker walker(yard, {0, 0.1f, -0.5f});
        // The step's edge is at z = 0, half a metre ahead. At 3 degrees he nears it with just 4 *
        // sin(3) = 0.21 m/s, sliding almost along it.
        for (int i = 0; i < 300 && walker.height() < 0.2f; i++) walker.go(heading(90 - angle) * 4.f);
        EXPECT_NEAR(walker.height(), 0.21f, 0.02f) << angle;
        EXPECT_EQ(walker.airFrames, 0);
    }
}

TEST(WalkTest, StandsWhereItIsWedged) {
    Random random(8);
    int falling = 0;
    for (int i = 0; i < 100; i++) {
        Yard yard;
        const vec3 bottom(0, 5, 0);
        const float first = random.range(0.f, 90.f); // three steep faces that meet in a point
        vec3 rim[3];
        for (int k = 0; k < 3; k++)
            rim[k] = bottom + heading(first + random.range(100.f, 140.f) * float(k)) * random.range(1.f, 4.f) +
                     vec3(0, 10, 0);
        // The faces rise 10 m over at most 4 m, steeper than the 62 degrees that can't be climbed,
        // so no face alone offers a stand. He has to count as grounded where they hold him
        // together.
        for (int k = 0; k < 3; k++) yard.boxes.push_back({bottom, rim[k], rim[(k + 1) % 3]});
        Walker walker(yard, bottom + vec3(0, 9, 0), 300);
        for (int k = 0; k < 60; k++) walker.go(vec3(0));
        falling += walker.airFrames > 0 || walker.height() < 5;
    }
    EXPECT_EQ(falling, 0);
}

TEST(WalkTest, StaysOutOfTheGroundHoweverFast) {
    Yard yard;
    Random random(7);
    for (int i = 0; i < 200; i++)
        yard.dig({random.range(-26.f, 26.f), random.range(-40.f, 0.f), random.range(-26.f, 26.f)},
                 random.range(1.f, 4.f));
    int inside = 0, touching = 0, moved = 0, lost = 0;
    for (int i = 0; i < 500; i++) {
        Walker faller(yard, {random.range(-25.f, 25.f), random.range(2.f, 30.f), random.range(-25.f, 25.f)}, 0);
        // Each call asks for 9.9 m at once, far more than the capsule's own size, so the way
        // between has to be checked and not just its end.
        for (int k = 0; k < 10; k++) faller.walk.move(faller.center, {0, -9.9f, 0}, yard);
        inside += yard.field.solid(faller.center);
        // Walkers keep 0.01 m from the ground; half a millimetre is allowed for rounding.
        touching += faller.clearance() < 0.0095f;
        lost += !faller.walk.grounded;
    }
    for (int free = 0; free < 500;) {
        Walker placed(yard, {0, 5, 0}, 0);
        placed.center = {random.range(-26.f, 26.f), random.range(-40.f, 2.f), random.range(-26.f, 26.f)};
        // Places in the ground or overlapping it are drawn again without counting, so 500 free
        // ones are tried. There a move of zero must change nothing.
        if (yard.field.solid(placed.center) || placed.clearance() < 0) continue;
        free++;
        const vec3 before = placed.center;
        placed.walk.move(placed.center, vec3(0), yard);
        moved += placed.center != before;
    }
    Walker digger(yard, {0, 1, 0});
    for (int i = 0; i < 10000; i++) {
        if (i % 97 == 0) digger.walk.move(digger.center, {0, 0.3f, 0}, yard);
        if (i % 311 == 0) yard.dig(digger.center - vec3(0, 1.3f, 0), random.range(1.f, 2.5f));
        if (i % 2500 == 0) digger.center = {random.range(-20.f, 20.f), 3, random.range(-20.f, 20.f)};
        const vec3 home = -digger.center * vec3(1, 0, 1) * 0.1f; // keeps it on the patch
        digger.go(heading(float(i % 500) * 0.7f + float(i / 500 * 77)) * 5.f + home);
        inside += yard.field.solid(digger.center);
        touching += digger.clearance() < 0.0095f;
    }
    EXPECT_EQ(inside, 0);
    EXPECT_EQ(touching, 0);
    EXPECT_EQ(moved, 0);
    EXPECT_EQ(lost, 0);
}

TEST(WalkTest, DigsItsWayDownAsFastAsPlanned) {
    const float expected[6] = {3.5f, 7.0f, 10.4f, 13.6f, 16.8f, 19.8f};
    for (vec3 start : {vec3(0), vec3(5.3f, 0, -7.1f), vec3(-11.2f, 0, 3.9f)}) {
        Yard yard;
        Walker walker(yard, start);
        int digs = 0, to50 = 0;
        float depth = 0;
        while (depth < 89 && digs < 60) {
            // The deeper, the smaller the holes; the character's own place is half a metre above its soles.
            const float size = 3 * std::max(0.3f, 1 - 0.05f * std::floor(depth / 5));
            for (int i = 0; i < 2; i++) yard.dig(walker.center - vec3(0, 0.3f + 1, 0), size);
            for (int i = 0; i < 120; i++) walker.go(vec3(0));
            depth = -walker.height();
            // The first hole is centred at 0.81 - 1.3 = -0.49, so with size 3 its bottom is at
            // about -3.5, the first expected depth.
            if (digs < 6) EXPECT_NEAR(depth, expected[digs], 0.1f);
            digs++;
            if (!to50 && depth >= 50) to50 = digs;
        }
        EXPECT_NEAR(to50, 18, 1);
        EXPECT_NEAR(digs, 43, 1);
    }
}
} // namespace
