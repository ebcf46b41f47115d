/*
 * Steps frames by hand and checks where the orbiting camera ends up: behind its target, turned by
 * pushes, lagging when damped, and kept out of walls without jumps. Most tests build a hero and a
 * rig, add colliders as scenery, move the hero and read the rig's position after each frame. Two
 * others build scenes of their own, one for gliding between camera views and one for a fast body
 * whose camera and onlooker must agree within the same frame.
 */
#include <gtest/gtest.h>

#include "engine/camera/CameraDirector.h"
#include "engine/camera/OrbitRig.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"

namespace {
// Looks at the camera as billboards do.
class Onlooker : public Component {
    COMPONENT(Onlooker, Component)
public:
    Ref<SceneObject> _eye;
    vec3 seen{0};

private:
    // Keeps the place it read, so a test can tell whether the eye still moved later in the same
    // frame.
    void onAfterFrame() override { seen = _eye->position(); }
};
// Scene text sets this field as "eye", without the underscore.
DESCRIBE(Onlooker) { FIELDS(_eye) }

struct OrbitRigTest : testing::Test {
    void build(const char* scenery) {
        // Scenery is appended at the top level beside Hero and Eye, so an empty string gives the
        // bare pair.
        scene = World::instantiate(Template::fromText("rig", std::string(R"(
            /Hero: { position: [10, 0, 0] }
            /Eye.OrbitRig: { target: /Hero, aim: 0, top: { height: 6, radius: 0.1 }, middle: { height: 0, radius: 4 }, bottom: { height: -4, radius: 1 } }
            )") + scenery));
        rig = scene->getBelow<OrbitRig>();
        hero = scene->find("Hero");
    }
    // Each call also advances the scene by 0.1 s, so the number and order of calls matter to the
    // results.
    vec3 at() {
        Frame::run(0.1);
        return rig->object().position();
    }

    Ref<SceneObject> scene, hero;
    Ref<OrbitRig> rig;
};
} // namespace

TEST_F(OrbitRigTest, FollowsAndTurns) {
    build("");
    EXPECT_LT(glm::distance(at(), vec3(10, 0, -4)), 1e-3f);
    // 3 * 300 * 0.1 = 90 degrees, which takes the eye from 4 m behind on z to 4 m aside on x.
    rig->push({3, 0}); // 300 degrees a second: a quarter turn
    EXPECT_LT(glm::distance(at(), vec3(6, 0, 0)), 1e-3f);
    // Without this the push would go on turning the rig after the pose is forced.
    rig->push({0, 0});
    rig->forcePose(vec3(10, 5, 0.1f), noRotation);
    EXPECT_EQ(at(), vec3(10, 5, 0.1f));
    // The rig finds its own vertical from the forced place: nearly over the target is the top end,
    // 1.
    EXPECT_NEAR(rig->vertical(), 1, 0.05f);
}

TEST_F(OrbitRigTest, CatchesUpAndGoesAlongWithAMovedTarget) {
    build("");
    rig->_middle.damping = vec3(0.5f);
    const vec3 behind = at() - hero->position();
    hero->setPosition({10, 0, 5});
    // Taking off the resting offset leaves how far the rig has followed: 0 if it stood still, 5 if
    // it had caught up at once.
    const float late = at().z - behind.z;
    EXPECT_GT(late, 0.5f);
    EXPECT_LT(late, 2);
    for (int i = 0; i < 60; i++) at();
    EXPECT_LT(glm::distance(at(), hero->position() + behind), 0.01f);
    hero->setPosition({100, 0, 5});
    // Told of the same 90 m that the hero jumped, the rig goes along in the next frame despite its
    // damping.
    rig->targetMoved({90, 0, 0});
    EXPECT_LT(glm::distance(at(), hero->position() + behind), 0.01f);
}

// Walks round corners, along walls, into a narrow hole and out again: the picture never jumps, and the hero is hardly
// ever out of sight.
TEST_F(OrbitRigTest, NeverJumpsAndHardlyLosesItsHero) {
    build(R"(
        /Tower: { position: [0, 10, 6], BoxCollider.size: [10, 20, 10] }
        /Floor: { position: [0, -11, 0], BoxCollider.size: [60, 20, 60] }
        /Shaft: {
            position: [14, 3, 0]
            /N: { position: [0, 0, 1.4], BoxCollider.size: [3.8, 8, 1] }
            /S: { position: [0, 0, -1.4], BoxCollider.size: [3.8, 8, 1] }
            /E: { position: [1.4, 0, 0], BoxCollider.size: [1, 8, 3.8] }
            /W: { position: [-1.4, 0, 0], BoxCollider.size: [1, 8, 3.8] }
        })");
    // The shaft's walls leave an opening 1.8 m wide, far narrower than any of these radii, so the
    // eye can't keep its distance inside.
    rig->_top = {4.5f, 4};
    rig->_middle = {2.5f, 6};
    rig->_bottom = {0.4f, 5};
    const vec3 way[] = {{-7, 0, -6}, {-7, 0, 14}, {8, 0, 13},  {7, 0, -1},
                        {14, 10, 0}, {14, 0, 0},  {14, 10, 0}, {7, 0, -3}};
    // The first goal is thereby reached already, and the loop passes over it.
    hero->setPosition(way[0]);
    vec3 before{0};
    float longest = 0;
    int hidden = 0, longestHidden = 0;
    for (vec3 goal : way)
        while (hero->position() != goal) {
            // 0.1 m a frame is 6 m a second.
            hero->setPosition(moveTowards(hero->position(), goal, 0.1f));
            Frame::run(1 / 60.0);
            // Measured from the hero, so his own steps don't count as jumps of the picture.
            const vec3 here = hero->position(), eye = rig->object().position() - here;
            // Zero marks that there is no earlier frame to compare with.
            if (before != vec3(0)) longest = std::max(longest, glm::distance(eye, before));
            before = eye;
            // A ray that starts inside a wall doesn't see it; nor does the eye.
            hidden = Physics::castRay(here + eye, -normalized(eye), glm::length(eye) - 0.1f) ? hidden + 1 : 0;
            longestHidden = std::max(longestHidden, hidden);
        }
    EXPECT_LT(longest, 0.4f);
    // Hidden frames are counted in a row, so he may be lost for a quarter of a second at a time.
    EXPECT_LE(longestHidden, 15);
}

// At the end of a tunnel there is room on one side only.
TEST_F(OrbitRigTest, GoesRoundToWhereThereIsRoom) {
    build(R"(
        /Behind: { position: [10, 0, -3], BoxCollider.size: [20, 20, 4] }
        /Left: { position: [7.8, 0, 6], BoxCollider.size: [2, 20, 14] }
        /Right: { position: [12.2, 0, 6], BoxCollider.size: [2, 20, 14] }
        /Roof: { position: [10, 6.4, 6], BoxCollider.size: [2.4, 8, 14] })");
    // The usual place, 6 m behind, would be beyond the wall that begins 1 m behind him. The tunnel
    // is 2.4 m wide and open towards +z, so the eye has to end up there.
    rig->_middle = {2, 6};
    for (int i = 0; i < 120; i++) at();
    EXPECT_GT(at().z, 3);
}

// Who left the game while he rose through an island comes back in its ground.
TEST_F(OrbitRigTest, SeesAHeroWhoBeginsInTheGround) {
    build("/Ground: { position: [10, 0, 0], BoxCollider.size: 30 }");
    // From the first frame on the eye must keep its distance, although the hero is in the middle
    // of a block 30 m wide.
    for (int i = 0; i < 5; i++) EXPECT_GT(glm::distance(at(), hero->position()), 1);
}

TEST(CameraDirectorTest, GlidesToTheBestView) {
    auto scene = World::instantiate(Template::fromText("views", R"(
        /Eye: { Camera.fieldOfView: 40, CameraDirector.blend: { ease: Linear, seconds: 0.4 } }
        /Far: { position: [0, 0, 8], CameraView: { priority: 20, fieldOfView: 60 } }
        /Near: { position: [0, 0, 4], CameraView: {} })"));
    Ref<Camera> eye = scene->getBelow<Camera>();
    auto at = [&] {
        Frame::run(0.1);
        return eye->object().position().z;
    };
    // The first view is taken at once, without a glide.
    EXPECT_EQ(at(), 8);
    EXPECT_EQ(eye->fieldOfView(), 60);
    scene->find("Far")->get<CameraView>()->setPriority(0);
    // One step is a quarter of the 0.4 s: 8 - 4 / 4 = 7 m, and 60 - 20 / 4 = 55 degrees.
    EXPECT_NEAR(at(), 7, 1e-4f);
    EXPECT_NEAR(eye->fieldOfView(), 55, 1e-3f);
    scene->find("Near")->setActive(false); // turns round half-way
    // A new glide starts from where the eye is, so a quarter of the way from 7 back to 8 is 7.25.
    EXPECT_NEAR(at(), 7.25f, 1e-4f);
    for (int i = 0; i < 4; i++) at();
    EXPECT_EQ(at(), 8);
    Lifecycle::endAll(Lifecycle::sceneRoots());
}

TEST_F(OrbitRigTest, FlyingBodiesTheirCameraAndItsOnlookersMoveAsOne) {
    scene = World::instantiate(Template::fromText("flight", R"(
        /Onlooker.Onlooker.eye: /Eye
        /Eye.OrbitRig.target: /Ball
        /Ball: { SphereCollider: {}, RigidBody.gravity: false })"));
    Ref<SceneObject> ball = scene->find("Ball"), eye = scene->find("Eye");
    ball->get<RigidBody>()->setVelocity({50, 0, 0});
    for (int i = 0; i < 40; i++) {
        const float before = ball->position().x;
        Frame::run(1 / 60.0);
        // The first five frames may be uneven; after them each step has to be 50 / 60 = 0.833 m.
        if (i >= 5) EXPECT_NEAR(ball->position().x - before, 50 / 60.0f, 1e-3f);
        EXPECT_NEAR(eye->position().x, ball->position().x, 1e-4f);
        // Compared exactly: the onlooker has to read the eye's final place of this frame, not the
        // one before.
        EXPECT_EQ(scene->getBelow<Onlooker>()->seen, eye->position());
    }
}
