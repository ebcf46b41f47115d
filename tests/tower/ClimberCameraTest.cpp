/*
 * Judges the camera by what the player sees of the climber in the full tower scene: how near the
 * middle he stays, how evenly he moves there, and whether running ahead brings him to the ladder.
 * Keys are fed as if held down and stay so until released, which is why TearDown releases them
 * all. watch() runs the frames itself in order to measure after each one.
 */
#include "engine/camera/OrbitRig.h"
#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/PlayerMovement.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace RiridAzaDuvu::Character::Movement;

namespace {
struct ClimberCameraTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        tower = World::instantiate(Template::load("scenes/tower_1"));
        climber = tower->find("Climber");
        // Strong enough wings to take him from the ground to the roof, 1000 up, within the 8.7 s
        // that the first test gives him.
        climber->get<ClimbController>()->SetWingEnergy(2000);
        run(1);
    }
    void TearDown() override {
        Input::releaseAll();
        HubTest::TearDown();
    }
    // How far from the middle he was seen, up or down, and the largest step within a frame; both in picture heights.
    vec2 watch(double seconds) {
        vec2 worst{0};
        for (int i = 0; i < seconds * 60; i++) {
            Frame::run(1 / 60.0);
            const vec3 seen = Camera::main()->toScreen(climber->position() + axisUp * 0.9f);
            // Dividing by the height of the picture makes the limits hold at any resolution: 0.12
            // would be about 130 pixels of 1080.
            const float now = seen.y / Screen::size().y - 0.5f;
            // std::exchange stores this frame's place and hands back the last one, so the second
            // value is the step between them.
            worst = glm::max(worst, vec2(std::abs(now), std::abs(now - std::exchange(before, now))));
        }
        return worst;
    }
    // Lives on between calls of watch(), so the first frame of one call is measured against the
    // last of the call before.
    float before = 0;
    Ref<SceneObject> tower, climber;
    Logged log;
};
} // namespace

TEST_F(ClimberCameraTest, HoldsWhoClimbsAndFallsFaster) {
    constexpr float middle = 0.12f, calm = 0.02f; // on the roof the eye already turns to the way down
    // The result is dropped: the first step is counted from 0 and not from a place he was seen at.
    watch(0.1);
    Input::feedKey(Key::W, true);
    EXPECT_LT(watch(3.6).y, calm) << "taking hold of the ladder";
    EXPECT_GT(climber->position().y, 100);
    const vec2 climbing = watch(5);
    EXPECT_NEAR(climber->position().y, 1000, 0.1);
    EXPECT_LT(climbing.x, middle);
    EXPECT_LT(climbing.y, calm) << "onto the roof";
    Input::feedKey(Key::W, false);
    climber->setPosition({0, 990, 11.6});
    climber->get<PlayerMovement>()->JumpOffLadder();
    // Dropped again, since moving him by hand makes the camera jump.
    watch(0.1);
    const vec2 falling = watch(5);
    EXPECT_LT(climber->position().y, 400);
    EXPECT_LT(falling.x, middle);
    EXPECT_LT(falling.y, calm);
    EXPECT_LT(watch(3).y, calm) << "landing";
    EXPECT_NEAR(climber->position().y, 0, 0.1);
}

TEST_F(ClimberCameraTest, KeepsItsViewOfWhoRunsToTheLadderThoughHeIsLedAway) {
    climber->setPosition({0, 0, 6});
    run(1);
    const float before = yawOf(Camera::main()->object().forward());
    Input::feedKey(Key::W, true);
    run(0.1);
    Tutorial_Arrow_Manager::Stop();
    Tutorial_Arrow_Manager::PointTo(climber, tower->find("Market"), 1, {});
    run(0.6);
    // On the ladder this would no longer be a test of running, so he must not have reached it in
    // these 0.7 s.
    ASSERT_FALSE(climber->get<ClimbController>()->IsClimbing());
    EXPECT_NEAR(yawOf(Camera::main()->object().forward()), before, 5);
}

TEST_F(ClimberCameraTest, BringsWhoRunsAgainstTheTowerToTheLadder) {
    const Ref<ClimbController> ladder = climber->get<ClimbController>();
    ladder->SetWingEnergy(0); // or a moment on the ladder earns him wings, and he is led to their shop
    struct Start {
        float x, z, heading;
    };
    const Start besideTower{5.5f, 16, -97}, besideStall{-5.98f, 12, 0}, behindStalls{-12.8f, 23.7f, 0},
        behindTower{2, 26, 0};
    for (const Start& from :
         {Start{-3.5f, 11.5f, -20}, Start{3.5f, 11.5f, 20}, besideTower, besideStall, behindStalls, behindTower}) {
        climber->setPosition({from.x, 0, from.z});
        Tutorial_Arrow_Manager::PointTo(climber, tower->find("LadderFoot"), 1);
        run(1);
        // Set after the second of waiting, so that the camera has come to rest from the move
        // before it is turned.
        Camera::main()->get<OrbitRig>()->setHorizontal(from.heading);
        Input::feedKey(Key::W, true);
        // Gives him up to 8 s and goes on as soon as he holds the ladder.
        for (int i = 0; i < 80 && !ladder->IsClimbing(); i++) run(0.1);
        EXPECT_TRUE(ladder->IsClimbing()) << from.x << " " << from.z;
        // Released before he is put off the ladder, or he would run on into the next start.
        Input::feedKey(Key::W, false);
        ladder->ForceExitClimbing();
        run(1);
    }
}
