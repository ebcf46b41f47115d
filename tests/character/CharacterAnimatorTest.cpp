/*
 * Drives the figure's animator and reads back the parameters and the state it ends up in. Each
 * test stands a bare figure on a box of ground; dress() then gives it a skin and switches off the
 * walking controller, so that the speed comes from the test alone. Before dress() the calls must
 * be survived without a skin.
 */
#include "game/character/look/CharacterAnimator.h"

#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "game/character/life/Character.h"
#include "game/character/look/CharacterRenderer.h"
#include "game/character/look/FactoryCharacter.h"
#include "tests/hub/HubTest.h"

namespace {

struct CharacterAnimatorTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        scene = World::instantiate(Template::fromText("yard", R"(
            /Ground: { layer: Ground, BoxCollider: { center: [0, -1, 0], size: [20, 2, 20] } }
            /Hero: { extends: character/figure, layer: Player }
        )"));
        hero = scene->getBelow<CharacterAnimator>();
    }
    void dress() {
        hero->Character()->Renderer()->LoadSkin(FactoryCharacter::Get("boy"));
        run(0.5);
        hero->get<CharacterKC>()->setEnabled(false); // it tells the animator how fast it walks
    }
    float told(const char* name) { return hero->Animator()->getFloat(name); }
    int framesUntilHalf(float speed) {
        hero->SetVelocityZ(speed);
        int frames = 0;
        // Towards 1 this ends at 0.5 on the way up, towards 0 at 0.5 on the way down, so both
        // counts measure the same half.
        for (; std::abs(told("VelocityZ") - speed) > 0.5f; frames++) Frame::run(1 / 60.0);
        // Lets the value settle, or the next count would begin somewhere in between.
        run(3);
        return frames;
    }

    Ref<SceneObject> scene;
    Ref<CharacterAnimator> hero;
};

TEST_F(CharacterAnimatorTest, WaitsForASkin) {
    hero->SetCrouching(true);
    hero->SetJumping(true);
    hero->PlayWin();
    EXPECT_EQ(hero->PlayClimbUp(), -1);
    dress();
    EXPECT_EQ(hero->PlayClimbUp(), 1);
}

TEST_F(CharacterAnimatorTest, StopsSoonerThanItStarts) {
    dress();
    const int start = framesUntilHalf(1), stop = framesUntilHalf(0);
    EXPECT_GT(stop, 2);
    EXPECT_GT(start, stop * 3 / 2);
}

TEST_F(CharacterAnimatorTest, RisesFromWhereverItIs) {
    dress();
    hero->SetCrouching(true);
    run(0.125);
    EXPECT_NEAR(told("CrouchingBlend"), 0.5f, 0.08f);
    hero->SetCrouching(false);
    // Half is reached after 0.125, so the way back from there fits into 0.15; from a full 1 it
    // would not at that pace.
    run(0.15);
    EXPECT_EQ(told("CrouchingBlend"), 0);
}

TEST_F(CharacterAnimatorTest, CheersOutOfARun) {
    dress();
    hero->SetVelocityZ(1);
    run(1);
    hero->SetVelocityZ(0);
    hero->PlayWin();
    run(0.5);
    EXPECT_EQ(hero->Animator()->stateHash(), AnimationName("TriggerWin").hash);
}

} // namespace
