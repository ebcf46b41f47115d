/*
 * Flies and pinches through the rocket scene and checks what the camera makes of it. The fixture
 * loads the scene on top of HubTest and lets it run for a second; the tests then post events or
 * feed touches, advance the frames and read the camera. The zoom factor carries over from step to
 * step within a test, so the order of the steps matters.
 */
#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "game/rocket/camera/ZTL_CameraController.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/ZTL_Static.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

namespace {
struct FlightViewTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        World::instantiate(Template::load("scenes/rocket_1"));
        run(1);
    }
    void TearDown() override {
        // Fingers still down must be lifted before the base class tears down, or they could reach
        // into the next test.
        Input::releaseAll();
        HubTest::TearDown();
    }
    Logged log;
};
} // namespace

// However fast he is: from a hop to two kilometres a second.
TEST_F(FlightViewTest, HoldsWhoFlies) {
    for (const double rockets : {0.0, 1'500.0, 12'000.0, 300'000.0}) {
        SCOPED_TRACE(rockets);
        Game::Data_ZTL::Rocket().setValue(rockets);
        ZTL_Character& flyer = *ZTL_Static::Player->Character();
        StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Post({{&flyer}});
        std::optional<vec2> before;
        float widest = 0, jolt = 0, frames = 0;
        // Gives up after 60 * 60 frames, a minute of flight, so that a flyer who never lands
        // cannot hang the test.
        for (; flyer.IsTakenOff() && frames < 60 * 60; frames++) {
            Frame::run(1 / 60.0);
            if (!flyer.IsTakenOff()) break; // the view on the field is another one
            // Distance from the middle of the screen in screen heights. On 1600 x 900 the point
            // (800, 450) gives (0.89, 0.5) - (0.89, 0.5) = 0, and 0.5 upwards is the edge.
            const vec2 seen = vec2(Camera::main()->toScreen(flyer.Center())) / float(Screen::size().y) -
                              vec2(Camera::main()->aspect(), 1) / 2.f;
            widest = std::max({widest, std::abs(seen.x), std::abs(seen.y)});
            // The first frame has no predecessor and is compared with itself, which gives 0.
            jolt = std::max(jolt, glm::distance(seen, before.value_or(seen)));
            before = seen;
        }
        // Shows that he really flew for more than five seconds; otherwise the limits below would
        // hold for nothing.
        EXPECT_GT(frames, 5 * 60);
        EXPECT_LT(widest, 0.5f);
        EXPECT_LT(jolt, 0.04f); // the shaking of the landing included
    }
}

TEST_F(FlightViewTest, TwoFingersZoomWithinLimits) {
    const ZTL_CameraController& eye = *Camera::main()->get<ZTL_CameraController>();
    const float height = float(Screen::size().y);
    const vec2 middle = vec2(Screen::size()) / 2.f;
    // Moves two fingers symmetrically about the middle, from one gap to another. Each stage runs a
    // few frames so that the touch, the move and the release are seen one after the other.
    auto spread = [&](float from, float to) { // in heights of the screen
        for (int finger : {1, 2})
            Input::feedTouch(finger, middle + vec2(finger == 1 ? -from : from, 0) * height / 2.f, true);
        run(0.05);
        for (int finger : {1, 2}) Input::feedMove(finger, middle + vec2(finger == 1 ? -to : to, 0) * height / 2.f);
        run(0.05);
        Input::releaseAll();
        run(0.05);
    };
    spread(0.2f, 0.1f);
    EXPECT_NEAR(eye.ZoomFactor(), 2.08f, 0.02f);
    spread(0.6f, 0.1f);
    // Closing the gap sixfold would take 2.08 to about 12, so the factor stops at 3. Opening it
    // sixfold would then give 0.5, and it stops at 0.75.
    EXPECT_FLOAT_EQ(eye.ZoomFactor(), 3);
    spread(0.1f, 0.6f);
    EXPECT_FLOAT_EQ(eye.ZoomFactor(), 0.75f);
}

// What somebody stages with the eye ends on the field, but a player keeps the distance that his fingers chose.
TEST_F(FlightViewTest, TheEyeStepsBackForAWhile) {
    ZTL_CameraController& eye = *Camera::main()->get<ZTL_CameraController>();
    // Taken before anything is staged, as the value to which the view must return.
    const float usual = Camera::main()->fieldOfView();
    eye.AnimateExtendPercent(2, 0.5f, Ease::OutSine, false);
    run(2);
    EXPECT_FLOAT_EQ(eye.ZoomFactor(), 2);
    EXPECT_NEAR(Camera::main()->fieldOfView(), 100, 0.5f);
    eye.AnimateExtendPercent(1.5f, 0, Ease::Linear, false); // it is further already
    EXPECT_FLOAT_EQ(eye.ZoomFactor(), 2);
    StaticBus<Event_ZTL_Character_Respawn>::Post();
    // No frame runs after Post, so the reset has to happen within the event itself.
    EXPECT_FLOAT_EQ(eye.ZoomFactor(), 1);
    EXPECT_FLOAT_EQ(Camera::main()->fieldOfView(), usual);
}
