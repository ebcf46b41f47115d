/*
 * Runs whole frames of the physics engine and compares its reports with figures worked out by
 * hand. The fixture turns short text templates into objects of the world, two small listener
 * components record the callbacks they get, and the tests move objects, let time pass and look at
 * counts, positions and query results. Casts, overlaps and mover steps are also asked for between
 * frames and must already agree with the latest transforms. Random scenes use fixed seeds, so a
 * failure can be repeated.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RangeDetector.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"

namespace {
// Records the listener calls for later comparison. The met list keeps repeats, so its size tells
// how often a collision began, not how many different objects were touched.
class Counter : public Component, public TriggerListener, public CollisionListener {
    COMPONENT(Counter, Component)
public:
    int enters = 0, exits = 0;
    void onTriggerEnter(Ref<Collider>) override { enters++; }
    void onTriggerExit(Ref<Collider>) override { exits++; }
    int stays = 0;
    void onTriggerStay(Ref<Collider>) override { stays++; }
    std::vector<Ref<SceneObject>> met;
    void onCollisionEnter(Ref<SceneObject> other) override { met.push_back(other); }
    std::pair<int, int> counts() const { return {enters, exits}; }
};
DESCRIBE(Counter) {}

// Pays once for each visit, and appears again at another place, as things from a pool do.
class Coin : public Component, public TriggerListener {
    COMPONENT(Coin, Component)
public:
    int paid = 0;
    void onTriggerEnter(Ref<Collider>) override {
        paid++;
        // The move happens while the object is inactive, so the coin comes back 50 m away and is
        // active again before this callback returns. Other players found in the same step must not
        // make it pay again.
        object().setActive(false);
        object().setPosition({0, 0, 50});
        object().setActive(true);
    }
};
DESCRIBE(Coin) {}

// A frame of 0.02 s gives one physics step, so run(50) is one second of simulated time. The
// expected speeds and the counted stays rest on this.
void run(int steps) {
    for (int i = 0; i < steps; i++) Frame::run(0.02);
}

struct PhysicsTest : testing::Test {
    Ref<SceneObject> make(std::string_view text, vec3 position = vec3(0)) {
        return World::instantiate(Template::fromText("thing", text), position, noRotation);
    }
    // The extra text lands inside the braces of the ground settings, so it has to begin with a
    // comma, as in ", hills: 2".
    Ref<TerrainRuntime> makeGround(std::string_view more = "") {
        return make("layer: Terrain\nTerrainCollider: {}\nTerrainRuntime.ground: { size: [60, 60], depth: 40 " +
                    std::string(more) + " }")
            ->get<TerrainRuntime>();
    }
    Ref<SceneObject> makeBomb(vec3 position, vec3 velocity = vec3(0)) {
        auto bomb = make("layer: Bomb\nSphereCollider.radius: 0.25\nRigidBody: { continuous: true }", position);
        bomb->get<RigidBody>()->setVelocity(velocity);
        return bomb;
    }
    // The capsule's middle is 0.3 above the object's position and its soles are 0.5 below it, so a
    // player standing at height 0 is expected at y = 0.5.
    Ref<CapsuleMover> makePlayer(vec3 position) {
        return make("layer: Player\nCapsuleMover.center: [0, 0.3, 0]\nCounter: {}", position)->get<CapsuleMover>();
    }
};

TEST_F(PhysicsTest, TriggersTellEachPairOnceAndOnlyWhenItMatters) {
    auto zone = make("BoxCollider: { size: [2, 2, 2], trigger: true }\nCounter: {}");
    auto player = makePlayer({5, 0, 0});
    auto counts = [&] {
        auto of = zone->get<Counter>()->counts();
        EXPECT_EQ(player->get<Counter>()->counts(), of); // both sides are told
        return of;
    };
    using Counts = std::pair<int, int>;
    run(2);
    EXPECT_EQ(counts(), Counts(0, 0));
    player->object().setPosition(vec3(0));
    run(1);
    EXPECT_EQ(counts(), Counts(1, 0)) << "enter";
    // The step that reports the enter gives no stay, so five more steps give exactly five stays on
    // both sides.
    run(5);
    EXPECT_EQ(counts(), Counts(1, 0)) << "stay";
    EXPECT_EQ(zone->get<Counter>()->stays, 5);
    EXPECT_EQ(player->get<Counter>()->stays, 5);
    player->object().setPosition({50, 0, 0});
    run(1);
    EXPECT_EQ(counts(), Counts(1, 1)) << "teleport out";
    player->object().setPosition(vec3(0));
    run(1);
    EXPECT_EQ(counts(), Counts(2, 1)) << "back";
    // Overlaps are compared from step to step. A switch that is undone before the next step leaves
    // no trace, neither an exit nor a second enter.
    player->setEnabled(false), player->setEnabled(true);
    run(1);
    EXPECT_EQ(counts(), Counts(2, 1)) << "off and on within a frame";
    // Deactivating the whole object tells no exit, yet the pair is forgotten, so activating it
    // again counts as a new enter. Switching off just the collider, further down, does tell an
    // exit.
    player->object().setActive(false);
    run(1);
    EXPECT_EQ(counts(), Counts(2, 1)) << "object deactivated";
    player->object().setActive(true);
    run(1);
    EXPECT_EQ(counts(), Counts(3, 1)) << "active again";
    player->setEnabled(false);
    run(1);
    EXPECT_EQ(counts(), Counts(3, 2)) << "collider off for a step";
    player->setEnabled(true);
    run(1);
    // Enabling the player has raised the enters to 4. Destroying the zone adds no exit, and the
    // player's counter is read directly because the zone's is gone.
    World::destroy(zone);
    run(1);
    EXPECT_EQ(player->get<Counter>()->counts(), Counts(4, 2)) << "destroyed";
    // Boxes that only come near don't count.
    auto ball = make("SphereCollider: { radius: 1, trigger: true }\nCounter: {}", {1.2f, 1.6f, 1.2f});
    run(1);
    EXPECT_EQ(ball->get<Counter>()->counts(), Counts(0, 0));
}

TEST_F(PhysicsTest, ATriggerOfFourKilometresMissesNobody) {
    // The box ends at z = 0.15. The player at 0.3 has its axis 0.15 m from that face and must be
    // found; the one at 0.7 is 0.55 m away and must not.
    make("BoxCollider: { size: [2, 4000, 0.3], trigger: true }\nCounter: {}");
    for (float height = -1990; height < 1990; height += 37.3f) {
        auto inside = makePlayer({0.2f, height, 0.3f}), beside = makePlayer({0.2f, height, 0.7f});
        run(1);
        EXPECT_EQ(inside->get<Counter>()->counts().first, 1) << height;
        EXPECT_EQ(beside->get<Counter>()->counts().first, 0) << height;
        World::destroy(&inside->object()), World::destroy(&beside->object());
    }
}

TEST_F(PhysicsTest, ACoinFromThePoolPaysOnceAStep) {
    auto coin = make("SphereCollider.trigger: true\nCoin: {}")->get<Coin>();
    for (int i = 0; i < 3; i++) makePlayer(vec3(0));
    run(3);
    EXPECT_EQ(coin->paid, 1);
}

TEST_F(PhysicsTest, CastsFindTheNearestSolid) {
    auto ground = makeGround();
    auto box = make("layer: Ground\nBoxCollider.size: [2, 2, 2]", {0, 5, 0});
    make("BoxCollider: { size: [2, 2, 2], trigger: true }", {0, 10, 0});
    auto ball = make("layer: NPC\nSphereCollider.radius: 1\nscale: [2, 2, 2]", {10, 5, 0});
    const vec3 down(0, -1, 0);
    struct Case {
        vec3 from;
        float radius;
        LayerMask layers;
        Ref<SceneObject> ignored, expected;
        float distance;
    };
    const Ref<SceneObject> earth = &ground->object(), none;
    const LayerMask all = Physics::everything;
    // The box's top is at 6, so a ray from 20 travels 14 and a sphere of radius 0.5 travels 13.5.
    // At x = 1.4 that sphere is 0.4 beyond the edge and touches it with its centre sqrt(0.25 -
    // 0.16) = 0.3 above the top, hence 13.7. The scale of 2 puts the ball's top at 7. The trigger
    // at height 10 must be passed; it would give 9.
    for (const Case& c :
         {Case{{0, 20, 0}, 0, all, none, box, 14}, Case{{0, 20, 0}, 0, all, box, earth, 20},
          Case{{0, 20, 0}, 0, Layers::mask({"Terrain"}), none, earth, 20},
          Case{{0, 20, 0}, 0.5f, all, none, box, 13.5f}, Case{{1.4f, 20, 0}, 0.5f, all, none, box, 13.7f},
          Case{{10, 20, 0}, 0, all, none, ball, 13}, Case{{10, 20, 0}, 1, all, none, ball, 12},
          Case{{0, 5, 0}, 0, all, none, earth, 5},       // begins inside the box
          Case{{3, 0.5f, 0}, 0.5f, all, none, earth, 0}, // in touch
          Case{{10, 20, 0}, 0, Layers::mask({"Player"}), none, none, 0}}) {
        CastHit hit = c.radius ? Physics::castSphere(c.from, c.radius, down, 40, c.layers, c.ignored)
                               : Physics::castRay(c.from, down, 40, c.layers, c.ignored);
        EXPECT_EQ(hit.object, c.expected);
        if (hit) EXPECT_NEAR(hit.distance, c.distance, 0.01f);
        // Rays land here on level tops or on the ball's highest point. Spheres are left out
        // because the one at x = 1.4 touches an edge, where the direction is not straight up.
        if (hit && !c.radius) EXPECT_GT(hit.normal.y, 0.99f);
    }
    box->setPosition({0, 8, 0}); // moved by its transform, another layer: both hold at once
    // The top is now at 9, so the ray travels 11. No frame runs in between: a query has to take in
    // changed transforms by itself.
    EXPECT_NEAR(Physics::castRay({0, 20, 0}, down, 40).distance, 11, 0.01f);
    box->setLayer(Layers::index("UI"));
    EXPECT_EQ(Physics::castRay({0, 20, 0}, down, 40, Layers::mask({"Ground", "Terrain"})).object, earth);
}

TEST_F(PhysicsTest, BoxesAndSpheresFindWhatIsThere) {
    auto ground = makeGround();
    auto wall = make("layer: Ground\nBoxCollider.size: [4, 4, 1]", {0, 2, 5});
    auto inside = make("BoxCollider.size: [2, 2, 2]", {0, 2, 0});
    const vec3 half(0.1f, 0.5f, 0.1f);
    // The cast begins inside the 2 m box, which is therefore not reported. The wall's near face is
    // at z = 4.5 and the half depth is 0.1, so the way is 4.4 m, while the hit point lies on the
    // wall itself.
    const CastHit hit = Physics::castBox({0, 2, 0}, half, noRotation, axisForward, 10);
    EXPECT_EQ(hit.object, wall);
    EXPECT_NEAR(hit.distance, 4.4f, 0.01f);
    EXPECT_NEAR(hit.point.z, 4.5f, 0.01f);
    EXPECT_LT(hit.normal.z, -0.99f);
    const quat lying = angleAxis(90, axisRight); // its long side ahead
    EXPECT_NEAR(Physics::castBox({0, 2, 0}, half, lying, axisForward, 10).distance, 4, 0.01f);
    EXPECT_FALSE(Physics::castBox({0, 2, 0}, half, noRotation, axisForward, 4.3f));
    EXPECT_FALSE(Physics::castBox({0, 2, 0}, half, noRotation, axisForward, 10, Layers::mask({"Terrain"})));
    EXPECT_EQ(Physics::castBox({3, 5, 0}, half, noRotation, -axisUp, 10).object.get(), &ground->object());
    EXPECT_NEAR(Physics::castBox({3, 5, 0}, half, noRotation, -axisUp, 10).distance, 4.5f, 0.01f);

    using Found = std::vector<Ref<Collider>>;
    // From z = 3.8 to the wall's face is 0.7 m, so a radius of 0.8 reaches it and 0.6 does not.
    EXPECT_EQ(Physics::overlapSphere({0, 3, 3.8f}, 0.8f), Found{wall->get<Collider>()});
    EXPECT_EQ(Physics::overlapSphere({0, 3, 3.8f}, 0.6f), Found{});
    EXPECT_EQ(Physics::overlapSphere({0, 2, 0}, 0.5f, Physics::everything, inside), Found{});
}

TEST_F(PhysicsTest, BodiesGoAsForcesAndTheirSettingsSay) {
    auto body = [&](std::string_view settings, vec3 position = vec3(0)) {
        return make("SphereCollider.radius: 0.25\nRigidBody: { gravity: false, " + std::string(settings) + " }",
                    position)
            ->get<RigidBody>();
    };
    auto pushed = body("mass: 2"), dragged = body("drag: 2", {5, 0, 0}),
         railed = body("freedom: { moves: [1, 0, 0], turns: [0, 0, 0] }", {10, 0, 0});
    dragged->setVelocity({0, 0, 10});
    railed->setAngularVelocity({0, 5, 0});
    // Fifty steps are one second. A force of 10 on a mass of 2 gives 5 m/s, a drag of 2 leaves 10
    // * exp(-2) = 1.35 m/s, and the railed body keeps just the x part of its push, 3 m/s. A force
    // lasts for one step, so it is added again before each.
    for (int i = 0; i < 50; i++) {
        pushed->addForce({0, 0, 10});
        railed->addForce({3, 7, 7});
        run(1);
    }
    EXPECT_NEAR(pushed->velocity().z, 5, 0.01f);
    EXPECT_NEAR(dragged->velocity().z, 10 * std::exp(-2.f), 0.05f);
    EXPECT_NEAR(glm::distance(railed->velocity(), {3, 0, 0}), 0, 0.01f);
    EXPECT_EQ(railed->angularVelocity(), vec3(0));
    // A journey with everything frozen, and on as before.
    const RigidBody::Freedom before = railed->freedom();
    railed->setFreedom({vec3(0), vec3(1)});
    run(5);
    const vec3 place = railed->object().position();
    run(20);
    EXPECT_EQ(railed->object().position(), place);
    railed->setFreedom(before);
    // Freezing has taken away the old 3 m/s, otherwise x would read 4 here. The y and z parts are
    // cut off in the call itself, before any step runs.
    railed->addVelocity({1, 1, 1});
    EXPECT_EQ(railed->velocity(), vec3(1, 0, 0));

    auto near = body("mass: 1", {30, 0, 1}), far = body("mass: 1", {30, 0, 5});
    // The push fades evenly with distance: 1 m into a radius of 4, 1 - 1/4 = 0.75 of it is left,
    // and one step of 0.02 s turns that into 100 * 0.75 * 0.02 = 1.5 m/s for a mass of 1. At 5 m
    // nothing arrives.
    for (auto& thing : {near, far}) thing->addExplosion(100, {30, 0, 0}, 4);
    EXPECT_NEAR(near->velocity().z, 100 * 0.75f * 0.02f, 0.001f);
    EXPECT_EQ(far->velocity(), vec3(0));

    // The slab's top is at -20 and the boxes, 0.5 high, have their centres at -19.75, so they
    // start in touch with it and lose no time falling.
    make("layer: Ground\nBoxCollider.size: [100, 1, 100]", {0, -20.5f, 0});
    auto slides = make("BoxCollider.size: [1, 0.5, 1]\nRigidBody.friction: 0", {0, -19.75f, 0})->get<RigidBody>();
    auto brakes = make("BoxCollider.size: [1, 0.5, 1]\nRigidBody: {}", {5, -19.75f, 0})->get<RigidBody>();
    for (auto& box : {slides, brakes}) box->setVelocity({0, 0, 3});
    run(100);
    EXPECT_NEAR(slides->velocity().z, 3, 0.05f);
    EXPECT_NEAR(brakes->velocity().z, 0, 0.01f);
}

TEST_F(PhysicsTest, CollisionsAreToldOnceAndCanBeSwitchedOff) {
    auto platform = make("layer: Ground\nBoxCollider.size: [10, 1, 10]\nCounter: {}");
    auto ball = make("SphereCollider.radius: 0.25\nRigidBody: {}\nCounter: {}", {0, 2, 0});
    auto player = makePlayer({3, 1, 0});
    auto fall = [&] {
        // The mover gets its fall from these calls: 0.1 m a frame, 10 m in the two seconds.
        for (int i = 0; i < 100; i++) player->move({0, -0.1f, 0}), run(1);
    };
    fall();
    EXPECT_EQ(ball->get<Counter>()->met, std::vector{platform});
    // The player stood on the platform too, yet is missing from its list: a mover's contacts are
    // not told as collisions.
    EXPECT_EQ(platform->get<Counter>()->met, std::vector{ball});
    const Ref<Collider> solid = platform->get<Collider>();
    // The platform is named second in one call and first in the other, so the order of a pair must
    // not matter. The mover is itself a collider and can be passed directly.
    Physics::ignoreCollisions(ball->get<Collider>(), solid);
    Physics::ignoreCollisions(solid, player);
    fall();
    EXPECT_LT(ball->position().y, -5);
    EXPECT_LT(player->object().position().y, -5);
    Physics::ignoreCollisions(ball->get<Collider>(), solid, false);
    ball->setPosition({0, 2, 0});
    fall();
    EXPECT_NEAR(ball->position().y, 0.75f, 0.01f);
    EXPECT_EQ(ball->get<Counter>()->met.size(), 2u);
}

TEST_F(PhysicsTest, BodiesRestRollAndFallWithTheGround) {
    auto ground = makeGround();
    auto sleeper = makeBomb({0, 1, 0}), roller = makeBomb({-20, 0.25f, 5}, {12, 0, 0});
    float hop = 0;
    for (int i = 0; i < 100; i++) {
        run(1);
        // Keeps the greatest rise above the resting height. A sphere that caught on edges between
        // ground triangles would hop, or turn aside and fail the check on z.
        hop = std::max(hop, roller->position().y - 0.25f);
    }
    EXPECT_LT(hop, 0.001f);
    EXPECT_NEAR(roller->position().z, 5, 0.01f);
    run(300);
    EXPECT_TRUE(sleeper->get<RigidBody>()->asleep());
    EXPECT_NEAR(sleeper->position().y, 0.25f, 0.01f);
    // The hole of radius 3 has its bottom at -3, so the bomb ends at -2.75. It was asleep, so the
    // change of ground has to wake it.
    ground->modify({.position = {0, 0, 0}, .size = 3});
    run(100);
    EXPECT_NEAR(sleeper->position().y, -2.75f, 0.1f);

    // A wall that vanishes lets go of what lay on it; layers that don't meet pass each other.
    auto shelf = make("layer: Ground\nBoxCollider.size: [4, 0.2, 4]", {15, 5, 15});
    auto onShelf = makeBomb({15, 6, 15});
    // This player stands at x = 10, in the way of the bomb that is later sent from x = 15 towards
    // lower x. To get below 9 it has to pass through him.
    makePlayer({10, 0.5f, 15});
    run(300);
    EXPECT_NEAR(onShelf->position().y, 5.35f, 0.01f);
    shelf->setActive(false);
    run(100);
    EXPECT_NEAR(onShelf->position().y, 0.25f, 0.01f);
    onShelf->get<RigidBody>()->setVelocity({-8, 0, 0});
    run(60);
    EXPECT_LT(onShelf->position().x, 9);

    // Size and layer count at once, for what moves too.
    make("layer: Ground\nBoxCollider.size: [4, 1, 4]", {-15, 5, 15});
    auto grower = makeBomb({-15, 6, 15});
    run(50);
    // The fourfold scale turns the radius of 0.25 into 1. On a top at 5.5 the centre must rise to
    // 6.5, although the bomb had already landed with its small radius.
    grower->setLocalScale(vec3(4));
    run(100);
    EXPECT_NEAR(grower->position().y, 6.5f, 0.02f);
    grower->setLayer(Layers::index("Player")); // bombs and players pass each other
    auto other = makeBomb({-15, 9, 15});
    run(100);
    EXPECT_NEAR(other->position().y, 5.75f, 0.05f);

    // A part that leaves its body stays behind.
    auto carrier =
        make("RigidBody.gravity: false\nSphereCollider: {}\n/Part: { position: [2, 0, 0], SphereCollider: {} }",
             {20, 20, 20});
    run(2);
    auto part = carrier->find("Part");
    // Once apart, the carrier rises 10 m in a second to y = 30. The part must still be found at x
    // = 22 with its top at 20.5, which is 9.5 m below the start of the ray.
    part->setParent(nullptr);
    carrier->get<RigidBody>()->setVelocity({0, 10, 0});
    run(50);
    EXPECT_NEAR(Physics::castRay({22, 30, 20}, -axisUp, 40).distance, 9.5f, 0.01f);
    EXPECT_FALSE(part->get<Collider>()->body());
    EXPECT_EQ(Physics::castRay({20, 40, 20}, -axisUp, 40).object, carrier);

    // What rests on a kinematic body falls when that is taken away.
    auto lift = make("layer: Ground\nBoxCollider.size: [4, 1, 4]\nRigidBody.kinematic: true", {15, 5, -15});
    auto passenger = makeBomb({15, 5.75f, -15});
    run(300);
    EXPECT_TRUE(passenger->get<RigidBody>()->asleep());
    // The passenger is asleep by now, so moving the kinematic body out from under it has to wake
    // it.
    lift->setPosition({-15, 5, -15});
    run(100);
    EXPECT_NEAR(passenger->position().y, 0.25f, 0.01f);
}

TEST_F(PhysicsTest, TheGroundHoldsAsLongAsItsCollider) {
    auto ground = makeGround();
    auto bomb = makeBomb({0, 1, 0});
    const Ref<TerrainCollider> solid = ground->get<TerrainCollider>();
    // This destroys the terrain component and not its object, so the collider stays and keeps its
    // shape. Bomb and ray still meet it, and the bomb falls once the collider goes too.
    World::destroy(ground);
    run(100);
    EXPECT_NEAR(bomb->position().y, 0.25f, 0.01f);
    EXPECT_EQ(Physics::castRay({5, 9, 0}, -axisUp, 20).collider, solid);
    World::destroy(solid);
    run(50);
    EXPECT_LT(bomb->position().y, -1);
}

TEST_F(PhysicsTest, TurnedBodiesFlyOnAndSleep) {
    makeGround();
    auto dart = makeBomb({-25, 30, 0}, {40, 0, 0}), rester = makeBomb({0, 0.3f, 0});
    dart->get<RigidBody>()->setGravity(false);
    rester->setRotation(fromEuler(20, 30, 40));
    for (int i = 0; i < 60; i++) {
        dart->setRotation(fromEuler(0, float(i) * 7, 0)); // by somebody who only sees it on its way between steps
        dart->setLocalScale(vec3(1 + float(i) * 0.01f));
        // Frames of 1/60 s don't line up with steps of 0.02 s, so the object often shows a place
        // between two steps. Setting its rotation or scale must not write that place back to the
        // body.
        Frame::run(1 / 60.0);
    }
    // At 40 m/s one second leads from -25 to 15. The tolerance of 0.8 m is the way covered in one
    // step.
    EXPECT_NEAR(dart->position().x, 14.6f, 0.8f);
    auto neighbour = make("CapsuleCollider: {}", {0.6f, 1, 0});
    for (int i = 0; i < 200; i++) {
        // Writing back the same position must not count as a change, or the bomb beside him would
        // be woken in frame after frame.
        neighbour->setPosition(neighbour->position()); // he stands
        run(1);
    }
    EXPECT_TRUE(rester->get<RigidBody>()->asleep());
}

TEST_F(PhysicsTest, NoBombFallsThroughTheGround) {
    auto ground = makeGround(", hills: 2");
    Random random(3);
    std::vector<Ref<SceneObject>> bombs;
    // Here near counts bombs without terrain in the half metre below them, and below counts those
    // whose centre is inside the ground.
    int near = 0, below = 0;
    for (int round = 0; round < 10; round++) {
        for (int i = 0; i < 30; i++) {
            const vec3 way =
                angleAxis(random.range(0.f, 360.f), axisUp) * vec3(0, random.range(-8.f, 5.f), random.range(4.f, 40.f));
            // Every fifth bomb keeps its full speed. At 40 m/s it covers 0.8 m in a step, more
            // than three times its radius, so a check at the end of the step alone could miss the
            // surface.
            bombs.push_back(
                makeBomb({random.range(-10.f, 10.f), 4, random.range(-10.f, 10.f)}, way * (i % 5 ? 0.3f : 1.f)));
        }
        for (int i = 0; i < 100; i++) {
            // A hole opens in every tenth frame, so the collision shape changes while bombs still
            // fly, roll or lie on it.
            if (i % 10 == 0)
                ground->modify(
                    {.position = {random.range(-15.f, 15.f), random.range(-3.f, 1.f), random.range(-15.f, 15.f)},
                     .size = random.range(1.f, 3.f)});
            run(1);
        }
        run(100);
        for (auto& bomb : bombs) {
            const vec3 p = bomb->position();
            if (std::max(std::abs(p.x), std::abs(p.z)) > 29) continue; // over the edge of the patch
            below += ground->field().solid(p);
            near += !Physics::castSphere(p, 0.25f, -axisUp, 0.5f, Layers::mask({"Terrain"}));
            World::destroy(bomb);
        }
        bombs.clear();
    }
    EXPECT_EQ(below, 0);
    EXPECT_LE(near, 6);
}

TEST_F(PhysicsTest, NobodyIsLostWhileTheGroundComesAndGoes) {
    auto ground = makeGround();
    Random random(9);
    std::vector<Ref<CapsuleMover>> players;
    std::vector<Ref<SceneObject>> bombs;
    auto zone = make("BoxCollider: { size: [100, 200, 100], trigger: true }\nCounter: {}");
    for (int i = 0; i < 12; i++) {
        players.push_back(makePlayer({random.range(-12.f, 12.f), 3, random.range(-12.f, 12.f)}));
        bombs.push_back(makeBomb({random.range(-12.f, 12.f), 5, random.range(-12.f, 12.f)}));
    }
    auto fall = [&](int frames) {
        for (int i = 0; i < frames; i++) {
            for (auto& player : players) player->move({0, -0.2f, 0});
            run(1);
        }
    };
    for (int i = 0; i < 70; i++) {
        const vec3 place = players[size_t(random.range(0, 12))]->object().position() + random.inSphere();
        // Of seven rounds five dig below the place, one resets a patch of size 3, and one resets
        // with size 100, enough for the whole ground of 60 m. Ground therefore also closes around
        // players and bombs.
        if (i % 7 < 5)
            ground->modify({.position = place - vec3(0, 1, 0), .size = random.range(1.f, 4.f)});
        else
            ground->modify({.position = place, .action = TerrainAction::Reset, .size = i % 7 == 5 ? 3.f : 100.f});
        fall(5);
    }
    ground->modify({.action = TerrainAction::Reset, .size = 100});
    players[0]->object().setPosition({0, -20, 0}); // enclosed though nothing is dug
    // The ground is already whole, so this reset changes no shape. The player put at -20 must
    // stand on the surface in the end all the same.
    ground->modify({.action = TerrainAction::Reset, .size = 100});
    fall(50);
    for (auto& player : players) {
        const vec3 center = player->object().position() + vec3(0, 0.3f, 0);
        EXPECT_FALSE(ground->field().solid(center));
        EXPECT_TRUE(player->grounded());
        EXPECT_GT(center.y, 0.5f); // on the surface again
    }
    run(200);
    for (auto& bomb : bombs) {
        EXPECT_FALSE(ground->field().solid(bomb->position()));
        // A bomb may rest on another bomb, so both layers count, and it is left out of its own
        // cast because the cast begins inside it.
        EXPECT_TRUE(
            Physics::castSphere(bomb->position(), 0.25f, -axisUp, 0.05f, Layers::mask({"Terrain", "Bomb"}), bomb));
    }
    // One enter for each of the twelve players and no exit: being lifted out of closing ground
    // must not look like leaving the zone.
    EXPECT_EQ(zone->get<Counter>()->counts(), std::pair(12, 0));
}

TEST_F(PhysicsTest, ChangesTellWhenAnAnswerMayBeAnother) {
    auto ground = makeGround();
    auto wall = make("layer: Ground\nBoxCollider: {}", {0, 5, 0}), bomb = makeBomb({9, 0.5f, 9});
    // The bomb has to come to rest first, because a moving body is a change in itself and would
    // spoil the comparison after run(5).
    run(300);
    auto changes = [] { return Physics::changes(Layers::mask({"Terrain", "Ground", "Bomb"})); };
    const uint64_t still = changes();
    make("layer: Player\nBoxCollider: {}", {0, 9, 0}); // not among them
    run(5);
    EXPECT_EQ(changes(), still);
    // The acts build on one another and must keep their order: the wall leaves the watched layers
    // and returns, goes inactive and active again, and the bomb is lifted before the last act lets
    // it fall.
    const std::function<void()> acts[] = {
        [&] { wall->setPosition({3, 5, 0}); },
        [&] { wall->get<BoxCollider>()->setSize(vec3(2)); },
        [&] { wall->setLayer(Layers::index("Player")); },
        [&] { wall->setLayer(Layers::index("Ground")); },
        [&] { wall->setActive(false); },
        [&] { wall->setActive(true); },
        [&] { wall->get<BoxCollider>()->setTrigger(true); },
        [&] { ground->modify({.position = vec3(0), .size = 2}); },
        [&] { bomb->setPosition({9, 4, 9}); },
        [&] { run(2); }, // it falls
    };
    for (size_t i = 0; i < std::size(acts); i++) {
        const uint64_t before = changes();
        acts[i]();
        EXPECT_GT(changes(), before) << i;
    }
}

TEST_F(PhysicsTest, MirroredMeshesHold) {
    // The scales mirror along no axis, one, two and three. An odd number reverses the winding of
    // the triangles, which the collider has to make up for, or the floor would face the wrong way.
    for (vec3 scale : {vec3(1), vec3(-1, 1, 1), vec3(-1, 1, -2), vec3(-1, -1, -1)}) {
        auto floor = make("layer: Ground\nMeshCollider: {}");
        const float up = scale.y > 0 ? 1 : -1; // the face that looks up once it is scaled
        floor->setLocalScale(scale);
        // The order 0, 1, 2 faces up, since (0, 0, 10) x (10, 0, 10) points along +y. When y is
        // mirrored the mesh has to face down in its own space, hence the swapped indices.
        floor->get<MeshCollider>()->setTriangles({{-5, 0, -5}, {-5, 0, 5}, {5, 0, 5}, {5, 0, -5}},
                                                 up > 0 ? std::vector<uint32_t>{0, 1, 2, 0, 2, 3}
                                                        : std::vector<uint32_t>{0, 2, 1, 0, 3, 2});
        auto player = makePlayer({1, 2, 1});
        for (int i = 0; i < 50; i++) player->move({0, -0.1f, 0});
        EXPECT_TRUE(player->grounded()) << scale.x << ", " << scale.y << ", " << scale.z;
        EXPECT_NEAR(Physics::castRay({-1, 2, -1}, -axisUp, 9).distance, 2, 0.01f);
        World::destroy(&player->object());
        World::destroy(floor);
    }
}

TEST_F(PhysicsTest, WhoeverIsPutIntoTheGroundComesUp) {
    // The player is listed before the ground and placed 3 m deep, so the lift has to work for
    // somebody who is there when the ground arrives.
    auto scene = make("/Sleeper: { layer: Player, position: [0, -3, 0], CapsuleMover: {} }\n"
                      "/Ground: { layer: Terrain, TerrainCollider: {}, TerrainRuntime: {} }");
    EXPECT_GT(scene->children()[0]->position().y, 0.7f); // without a move
    World::destroy(scene);

    // A solid box does the same, also for whoever moves into it by hand.
    auto floor = make("layer: Ground\nBoxCollider.size: [40, 6, 40]", {0, -3, 0});
    auto inFloor = makePlayer({0, -2, 0});
    EXPECT_NEAR(inFloor->object().position().y, 0.5f, 0.05f);
    // He is now 4 m deep in the box, and a single move has to bring him to the top instead of 0.1
    // m further down.
    inFloor->object().setPosition({5, -4, 0});
    inFloor->move({0, -0.1f, 0});
    EXPECT_NEAR(inFloor->object().position().y, 0.5f, 0.05f);
    EXPECT_TRUE(inFloor->grounded());
    World::destroy(floor);
    World::destroy(&inFloor->object());

    auto ground = makeGround(", hills: 2");
    Random random(4);
    // Grounded is not enough, as a foothold in a cavity would pass too. The point 0.1 above the
    // soles must be in open air and the soles no deeper than 0.1 below height 0.
    auto standing = [&](CapsuleMover& mover) {
        const vec3 soles = mover.object().position() - vec3(0, 0.5f, 0);
        return mover.grounded() && !ground->field().solid(soles + vec3(0, 0.1f, 0)) && soles.y > -0.1f;
    };
    int lost = 0;
    for (int i = 0; i < 200; i++) {
        auto player = makePlayer({random.range(-25.f, 25.f), random.range(-3.f, 1.f), random.range(-25.f, 25.f)});
        for (int k = 0; k < 60; k++) player->move({0, -0.1f, 0});
        lost += !standing(*player);
        World::destroy(&player->object());
    }
    EXPECT_EQ(lost, 0);

    // Who is switched off while the ground returns has his turn when he is switched on.
    ground->modify({.position = vec3(0), .size = 6});
    auto sleeper = makePlayer({0, -4, 0}), awake = makePlayer({1, -4, 0});
    sleeper->setEnabled(false);
    ground->modify({.action = TerrainAction::Reset, .size = 100});
    EXPECT_TRUE(standing(*awake));
    sleeper->setEnabled(true);
    EXPECT_TRUE(standing(*sleeper));
}

TEST_F(PhysicsTest, WhoRunsIntoATreeOrAStandGetsRoundIt) {
    make("layer: Ground\nCapsuleCollider: { radius: 0.4, height: 4 }", {0, 0, 3});
    make("layer: Ground\nCapsuleCollider: { radius: 0.8, height: 4 }", {9, 0, 3});
    // The 0.1 m beside each trunk's middle gives the mover a side to slip to. He is asked to go
    // 9.6 m, and z = 4 lies past the far side of the thicker trunk at 3 + 0.8 = 3.8.
    for (float x : {0.1f, 9.1f}) {
        auto player = makePlayer({x, 0, 0});
        for (int i = 0; i < 120; i++) player->move({0, 0, 0.08f});
        EXPECT_GT(player->object().position().z, 4) << x;
    }
}

TEST_F(PhysicsTest, NobodyIsPushedThroughAWall) {
    auto ground = makeGround();
    // Ten holes of radius 0.9, one metre apart, overlap into a shaft that reaches down to about
    // -9.9.
    for (int depth = 0; depth < 10; depth++) ground->modify({.position = {0, -depth, 0}, .size = 0.9f});
    make("layer: Ground\nBoxCollider.size: [4, 4, 4]", {20, 2, 0});
    Random random(6);
    for (std::string_view pusher : {"BoxCollider.size: [1, 3, 1]", "CapsuleCollider: { radius: 0.35, height: 1.6 }"}) {
        auto ram = make(pusher);
        int lost = 0, stuck = 0;
        for (int i = 0; i < 120; i++) {
            const bool inShaft = i % 2;
            auto player = makePlayer(inShaft ? vec3(0, -5, 0) : vec3(17.6f, 0.5f, 0));
            auto fall = [&] {
                for (int k = 0; k < 30; k++) player->move({0, -0.1f, 0});
            };
            ram->setPosition({-30, 0, 0});
            fall();
            // Something solid comes from the side, slowly or at once, and presses on.
            const vec3 place = player->object().position() + vec3(0, 0.3f, 0);
            const vec3 way = inShaft ? angleAxis(random.range(0.f, 360.f), axisUp) * axisForward : axisRight;
            const float speed = random.range(0.05f, 0.8f);
            // The ram starts 1.2 m away and comes closer by speed before each move. At 0.05 that
            // takes about 24 moves, at 0.8 just two, from 1.2 and 0.4.
            for (float near = 1.2f; near > 0; near -= speed) {
                ram->setPosition(place - way * near);
                player->move({0, -0.1f, 0});
            }
            fall();
            const vec3 end = player->object().position();
            // In the shaft he must end in open air between y = -11 and -5. Beside the box, whose
            // face is at x = 18, going beyond 17.7 means he was pressed into it, and y below 0.4
            // means into the ground.
            lost += inShaft ? ground->field().solid(end) || std::abs(end.y + 8) > 3 : end.x > 17.7f || end.y < 0.4f;
            ram->setPosition({-30, 0, 0});
            fall();
            stuck += !player->grounded();
            World::destroy(&player->object());
        }
        EXPECT_EQ(lost, 0) << pusher;
        EXPECT_EQ(stuck, 0) << pusher;
        World::destroy(ram);
    }
}

TEST_F(PhysicsTest, TheDetectorFindsWhatItsSettingsAllow) {
    makeGround();
    auto seeker = make(
        "layer: Bomb\nSphereCollider.radius: 0.2\nRangeDetector: { radius: 2, layers: [Terrain, NPC], enabled: false }",
        {0, 3, 0});
    auto npc = make("layer: NPC\nCapsuleMover: {}", {2, 3, 0});
    make("layer: NPC\nBoxCollider.trigger: true", {0, 3, 0});
    auto detector = seeker->get<RangeDetector>();
    int detected = 0;
    detector->onDetected.add([&](Ref<Collider>) { detected++; });
    detector->cast();
    // The ground is 3 m away, beyond the radius of 2, and the trigger is not counted although its
    // layer fits, so the NPC's capsule remains.
    EXPECT_EQ(detector->colliders().size(), 1u);
    EXPECT_TRUE(detector->contains(npc->get<Collider>()));
    // At 1.5 m the ground comes within reach. The NPC is still in range and is not announced a
    // second time, so there are two calls in all.
    seeker->setPosition({0, 1.5f, 0});
    detector->cast();
    EXPECT_EQ(detector->colliders().size(), 2u);
    EXPECT_EQ(detected, 2);
    npc->setActive(false);
    detector->cast();
    EXPECT_EQ(detector->colliders().size(), 1u);
    run(3);
    EXPECT_EQ(detected, 2);
    // From a pool it comes without memories.
    detector->setEnabled(true);
    run(1);
    // Deactivation empties the list, so the terrain is announced anew afterwards and detected goes
    // from 2 to 3.
    seeker->setActive(false);
    EXPECT_TRUE(detector->colliders().empty());
    seeker->setActive(true);
    run(1);
    EXPECT_EQ(detected, 3);
}

// Whatever happens to objects, the world is solid where they are and nowhere else.
TEST_F(PhysicsTest, SolidsStandWhereTheirObjectsAre) {
    Random random(5);
    std::vector<Ref<SceneObject>> objects;
    auto any = [&] { return objects[size_t(random.range(0, int(objects.size())))]; };
    for (int i = 0; i < 40; i++)
        objects.push_back(make(i % 2 ? "layer: Player\nSphereCollider: {}"
                                     : "layer: Player\nSphereCollider: {}\nRigidBody.gravity: false"));
    for (int round = 0; round < 3000; round++) {
        Ref<SceneObject> one = any();
        Ref<RigidBody> body = one->get<RigidBody>();
        switch (random.range(0, 9)) {
        case 0: one->setActive(!one->activeSelf()); break;
        case 1: one->get<Collider>()->setEnabled(random.range(0, 3) > 0); break;
        case 2: one->get<Collider>()->setTrigger(random.range(0, 4) == 0); break;
        // The drawn parent can be the object itself or one of its own descendants, so setParent
        // has to cope with both.
        case 3: one->setParent(random.range(0, 3) ? any() : Ref<SceneObject>(), random.range(0, 2) > 0); break;
        // The radius stays at 1 or less, and the check of hit.point against 1.01 relies on that.
        case 4: one->get<SphereCollider>()->setRadius(random.range(0.3f, 1.f)); break;
        case 5:
            if (body) body->setKinematic(!body->isKinematic());
            break;
        case 6:
            if (body) body->setEnabled(!body->enabled());
            break;
        case 7: Frame::run(random.range(0.005f, 0.05f)); break;
        default: one->setPosition(vec3(random.range(-99.f, 99.f), 0, random.range(-99.f, 99.f)));
        }
        one = any();
        Ref<SphereCollider> solid = one->get<SphereCollider>();
        const CastHit hit = Physics::castRay(one->position() + axisUp * 3.f, -axisUp, 6);
        // With a radius of 0.5 the top is 2.5 m below the start of the ray, and the limit is 3 -
        // 0.495 = 2.505. Another sphere may overlap and be hit earlier, so this is an upper limit
        // only.
        if (solid->running() && !solid->isTrigger())
            ASSERT_TRUE(hit && hit.distance < 3 - solid->radius() * 0.99f) << round;
        // The opposite check: whatever was hit must be close to its object, so no solid may stay
        // behind at a former place.
        if (hit) ASSERT_LT(glm::distance(hit.object->position(), hit.point), 1.01f) << round;
    }
    for (auto& one : objects) one->setActive(false);
    run(1);
    for (int i = 0; i < 40; i++)
        EXPECT_FALSE(Physics::castRay(objects[size_t(i)]->position() + axisUp * 3.f, -axisUp, 6));
}
} // namespace
