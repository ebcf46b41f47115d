/*
 * Drives the player's camera through its manager and checks the view that results. The fixture's
 * rig orbits a separate point, which a third-person follower ties to the hero, so what the hero
 * does reaches the eye through both. Input goes to the manager, which turns the rig if its
 * listeners allow it. Further tests cut to another view and back, place the eye behind or before
 * the hero, and zoom. Listeners are shared by all managers, so a test has to remove those it adds.
 */
#include "game/character/camera/CameraManager.h"
#include "engine/camera/CameraDirector.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "game/character/camera/CameraThirdPerson.h"
#include "tests/hub/HubTest.h"

namespace {

// Hands on its way once, as the player's controls do.
class Finger : public Component {
    COMPONENT(Finger, Component)
public:
    vec2 way{0};

private:
    // Taking the way sets it back to zero, so one assignment turns the camera in one frame and
    // later frames hand on nothing.
    void onAfterFrame() override { get<CameraManager>()->UpdateInput(std::exchange(way, vec2(0))); }
};
DESCRIBE(Finger) { d.order(-60); }

struct CameraManagerTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        // The hero is turned and stands away from the origin, so places in his own space differ
        // from those in the world.
        scene = World::instantiate(Template::fromText("yard", R"(
            /Hero: { position: [3, 0, 5], rotation: [0, 90, 0] }
            /Point: {}
            /Eye: {
                tag: MainCamera, Camera: {}
                OrbitRig: { target: /Point, aim: 0, bottom: { height: 1.5, radius: 8 }, middle: { height: 7, radius: 10 }, top: { height: 11, radius: 6 } }
                CameraManager.freeLook: .
                CameraThirdPerson: { manager: ., orbitRig: ., followTransform: /Point, followTarget: /Hero, followOffset: [0, 1, 0] }
            }
        )"));
        hero = scene->find("Hero");
        eye = scene->find("Eye");
        rig = eye->get<OrbitRig>();
        manager = eye->get<CameraManager>();
        run(0.1);
    }
    // Where a point at the hero's side stands, as he sees it.
    vec3 seenFromHero() const { return hero->toLocal(eye->position()); }

    Ref<SceneObject> scene, hero, eye;
    Ref<OrbitRig> rig;
    Ref<CameraManager> manager;
};

// Climbs as fast as the best wings, and a fall from a tower's roof.
TEST_F(CameraManagerTest, HoldsWhoeverIsFast) {
    // That is 3.3 m up and then 9.9 m down in each frame, for a second each.
    for (float speed : {200.f, -592.f})
        for (int i = 0; i < 60; i++) {
            hero->setPosition(hero->position() + vec3(0, speed / 60, 0));
            Frame::run(1 / 60.0);
            const View view = eye->get<Camera>()->view();
            const vec3 seen = view.toScreen(hero->position() + vec3(0, 1, 0));
            // A point behind the eye could also land in the middle of the picture, so its depth is
            // checked first.
            ASSERT_GT(seen.z, 0);
            ASSERT_NEAR(seen.y / view.pixels.y, 0.5f, 0.1f) << speed;
            ASSERT_NEAR(seen.x / view.pixels.x, 0.5f, 0.1f) << speed;
        }
}

TEST_F(CameraManagerTest, AFingerTurnsItByItsWayAlone) {
    auto finger = eye->add<Finger>();
    // One frame is three times as long as the other, yet the same way must give the same 20
    // degrees. Scaled by time, the long frame would give 60.
    for (double frame : {1 / 60.0, 1 / 20.0}) {
        const float before = rig->horizontal();
        finger->way = {4, 0};
        Frame::run(frame);
        EXPECT_NEAR(shortestAngle(before, rig->horizontal()), 20, 0.1f); // 300 degrees a second
        run(0.1);
        // Nothing of the way is left over to turn it further.
        EXPECT_NEAR(shortestAngle(before, rig->horizontal()), 20, 0.1f);
    }
}

struct CameraViewsTest : HubTest {};

TEST_F(CameraViewsTest, CutsToAnotherViewAndGlidesBack) {
    auto yard = World::instantiate(Template::fromText("yard", R"(
        /Hero: {}
        /Eye: { tag: MainCamera, Camera: {}, CameraDirector.blend: { seconds: 3 } }
        /Rig: { OrbitRig: { target: /Hero, aim: 0 }, CameraManager: { freeLook: ., brain: /Eye } }
        /Monster: { active: false, position: [0, 50, 0], CameraView: {} }
    )"));
    const auto eye = yard->find("Eye"), monster = yard->find("Monster");
    const auto height = [&] { return eye->position().y; };
    run(0.1);
    ASSERT_LT(height(), 10);
    // Holds the other view for 0.5 s, then glides back for 1 s. The monster is inactive until then
    // and is shown all the same.
    CameraManager::JumpScareCamera(monster->get<CameraView>(), 0.5f, 1, Ease::Linear);
    run(0.1);
    EXPECT_EQ(height(), 50);
    run(0.9);
    // 1 s after the cut, half of the glide is done, so the eye is about half-way between 50 and
    // the rig's height.
    EXPECT_NEAR(height(), 27, 6);
    run(0.8);
    EXPECT_LT(height(), 10);
    // The borrowed blend must not replace the director's own.
    EXPECT_EQ(eye->get<CameraDirector>()->blend().seconds, 3);
}

TEST_F(CameraManagerTest, TheLastOneAskedMayHoldTheView) {
    const float before = rig->horizontal();
    // Both listeners write the same answer, and the one added later has the last word.
    auto yes = CameraManager::IsControllable.add([](bool& can) { can = true; });
    auto no = CameraManager::IsControllable.add([](bool& can) { can = false; });
    manager->UpdateInput({4, 0});
    run(0.1);
    EXPECT_EQ(rig->horizontal(), before);
    // With the refusal gone the earlier listener decides, and the same input turns the rig.
    CameraManager::IsControllable.remove(no);
    manager->UpdateInput({4, 0});
    run(0.1);
    EXPECT_NE(rig->horizontal(), before);
    CameraManager::IsControllable.remove(yes);
}

TEST_F(CameraManagerTest, StandsBehindOrBeforeThePlayer) {
    // Turns the eye away first, so that the reset has something to do.
    rig->setHorizontal(200);
    run(0.1);
    manager->ResetCamera(hero);
    Frame::run(1 / 60.0);
    // In the hero's own space: 7 up and 10 back, the middle ring's height and radius, reached in a
    // single frame.
    EXPECT_LT(glm::distance(seenFromHero(), vec3(0, 7, -10)), 0.01f);
    run(0.2); // and goes on from there
    // The wider limit leaves room for the follower to settle, but not for a swing back to 200
    // degrees.
    EXPECT_LT(glm::distance(seenFromHero(), vec3(0, 7, -10)), 1.5f);

    manager->CameraWin(hero);
    // Half-way between bottom and top, which is the middle ring.
    EXPECT_EQ(manager->YAxis(), 0.5f);
    Frame::run(1 / 60.0);
    EXPECT_LT(glm::distance(seenFromHero(), vec3(0, 7, 10)), 0.01f);
    // The eye looks towards him, not merely from the right place.
    EXPECT_GT(glm::dot(eye->forward(), hero->position() - eye->position()), 0);
}

TEST_F(CameraManagerTest, ZoomsFromWhatTheSceneHas) {
    auto follow = eye->get<CameraThirdPerson>();
    follow->Zoom(2);
    EXPECT_EQ(rig->_middle.radius, 20);
    EXPECT_EQ(follow->FollowOffset(), vec3(0, 2, 0));
    // The factor applies to the scene's values and not to the last zoom: 1 brings 20 back to 10,
    // where multiplying on would leave it at 20.
    follow->Zoom(1);
    EXPECT_EQ(rig->_middle.radius, 10);
    EXPECT_EQ(rig->_top.height, 11);
    EXPECT_EQ(follow->FollowOffset(), follow->FollowOffsetOrigin());
}

} // namespace
