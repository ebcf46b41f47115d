/*
 * Follows a press from the keyboard or the jump button on the screen through the player's controls
 * to the character's body. Each test loads the whole place, sends keys or pointer events, runs
 * frames and then reads how high or how far forward the body went. Key states belong to no scene,
 * which is why TearDown() lets go of them first.
 */
#include "game/character/player/Player.h"

#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Joystick.h"
#include "engine/ui/pointer/Pointers.h"
#include "tests/hub/HubTest.h"

namespace {

struct PlayerTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        scene = World::instantiate(Template::fromText("yard", "extends: character/place"));
        player = scene->getBelow<Player>();
        body = &player->Character()->object();
        run(0.5);
    }
    void TearDown() override {
        Input::releaseAll();
        HubTest::TearDown();
    }
    float highest(double seconds) {
        float top = 0;
        for (int i = 0; i < int(seconds * 60); i++) {
            Frame::run(1 / 60.0);
            // Watches each frame, because at the end of the time a jump is long over and the body
            // is back at 0.
            top = std::max(top, body->position().y);
        }
        return top;
    }
    void press(bool down) {
        Pointers::send(&player->GUI()->GoActionJump()->object(), down ? Pointers::Kind::Down : Pointers::Kind::Up, {});
    }

    Ref<SceneObject> scene, body;
    Ref<Player> player;
};

TEST_F(PlayerTest, JumpsOnceForEachPress) {
    Input::feedKey(Key::Space, true);
    EXPECT_GT(highest(1.5), 1.8f);
    // A full jump goes to about 2, so 1.8 and 0.1 tell a jump from none even with coarse frames.
    EXPECT_LT(highest(1.5), 0.1f); // still held
    Input::feedKey(Key::Space, false);
    press(true);
    EXPECT_GT(highest(1.5), 1.8f);
    EXPECT_LT(highest(1.5), 0.1f);
    press(false);

    // This closes the button alone: the key still makes him jump below.
    player->Control()->SetJumpable(false);
    press(true);
    EXPECT_LT(highest(1), 0.1f);
    Input::feedKey(Key::Space, true);
    EXPECT_GT(highest(1), 1.8f);
}

TEST_F(PlayerTest, CrouchesOnlyAsLongAsHeShould) {
    press(true);
    run(0.2);
    // Both calls come while he is in the air, so the second has to take back a crouch that has not
    // begun yet. Otherwise he would go down on landing and stay there.
    player->Control()->ForceCrouch(); // and is let go before he lands
    player->Control()->ForceUncrouch();
    run(1);
    EXPECT_EQ(player->Character()->Controller()->StateCurrent(), CharacterKC::State::Default);
    player->Control()->ForceCrouch();
    run(1);
    EXPECT_EQ(player->Character()->Controller()->StateCurrent(), CharacterKC::State::Crouching);
}

TEST_F(PlayerTest, HearsNothingWhileLocked) {
    player->Control()->SetLockControl(true);
    Input::feedKey(Key::W, true);
    Input::feedKey(Key::Space, true);
    EXPECT_LT(highest(0.5), 0.1f);
    EXPECT_LT(std::abs(body->position().z), 0.01f);
    player->Control()->SetLockControl(false);
    // Both keys stay down throughout. W counts again as soon as the lock is gone, without a new
    // press.
    run(0.5);
    EXPECT_GT(body->position().z, 1.5f);
}

TEST_F(PlayerTest, DeathTakesTheControlsAwayAndLifeBringsThemBack) {
    player->Character()->Kill();
    run(0.1);
    EXPECT_FALSE(player->GUI()->object().active());
    // Together 2.6 s after the death, past the wait of a little over 2.2 s before the return.
    run(2.5);
    EXPECT_TRUE(player->GUI()->object().active());
    Input::feedKey(Key::W, true);
    run(0.5);
    EXPECT_GT(body->position().z, 1.5f);
}

} // namespace
