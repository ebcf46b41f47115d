/*
 * Sends a complete character through a yard with ramps, ladders and a peak and checks where, when
 * and in which state it arrives. steps() is the heart of it: for each frame it picks the stick or
 * the override movement, hands it to the controller and runs 0.02 s. A test usually begins with
 * put(), which sets the character down at rest, then sets stick or input and lets steps() or
 * until() pass the time. Most numbers are therefore good to a frame or two, and the tolerances
 * allow for that.
 */
#include "game/character/life/Character.h"

#include "engine/base/Clock.h"
#include "engine/base/StaticBus.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "game/character/base/CharacterEvents.h"
#include "game/character/base/ICharacterControllable.h"
#include "game/character/life/CharacterHealth.h"
#include "game/character/look/CharacterAnimator.h"
#include "game/character/look/CharacterRenderer.h"
#include "game/character/look/CharacterSkin.h"
#include "game/character/look/FactoryCharacter.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

namespace {
using State = CharacterKC::State;

// Controls without a player: the test says what is wanted.
class Controls : public Component, public ICharacterControllable {
    COMPONENT(Controls, Component)
public:
    void SetOverrideMovement(bool on) override { isOverride = on; }
    // Keeps the ground plane: x goes sideways and z forward, as move.x and move.y in steps().
    void OverrideMovement(vec3 input) override { overrideMove = {input.x, input.z}; }
    void SetLockControl(bool on) override { isLocked = on; }
    void ForceCrouch() override {}
    void ForceUncrouch() override {}
    void SetJumpable(bool) override {}
    bool isOverride = false, isLocked = false;
    vec2 overrideMove{0};
};
DESCRIBE(Controls) {}

// The yard of all that a character can do, at fifty steps and frames a second.
struct CharacterTest : HubTest {
    static constexpr float dt = 0.02f;
    void SetUp() override {
        HubTest::SetUp();
        scene = World::instantiate(Template::fromText("scene", R"(
            /Ground: { layer: Ground, BoxCollider: { center: [0, -1, 0], size: [60, 2, 60] } }
            /Yard: { extends: character/yard }
            /Hero: { Controls: {}, /Character: { extends: character/figure, layer: Player, Character.type: Player } }
        )"));
        hero = scene->find("Hero/Character")->get<Character>();
        controls = scene->find("Hero")->get<Controls>();
        kc = hero->Controller();
        motor = hero->Motor();
        hero->Renderer()->LoadSkin(FactoryCharacter::Configs()[0]);
        // The skin arrives some frames after the call; 200 frames are the limit, so a skin that
        // fails to come cannot hang the tests.
        for (int i = 0; i < 200 && !hero->Renderer()->Skin(); i++) steps(1);
        steps(10);
    }
    // Each with one frame, as the stick and the buttons are held.
    void steps(int count) {
        for (int i = 0; i < count; i++) {
            const vec2 move = controls->isOverride ? controls->overrideMove : stick;
            input.moveAxisRight = move.x;
            input.moveAxisForward = move.y;
            // An override names directions of the world, so the controller has to learn in the
            // same frame which kind of vector it gets.
            kc->SetUseWorldMoveInputVector(controls->isOverride);
            kc->SetInputs(input);
            // These three are moments and count for one frame. jetpackDown is not among them: it
            // stays held until the test lets go.
            input.jumpDown = input.crouchDown = input.crouchUp = false;
            Frame::run(dt);
        }
    }
    void put(vec3 place, float heading = 0) {
        stick = vec2(0);
        motor->setPose(place, angleAxis(heading, axisUp));
        motor->baseVelocity = vec3(0);
        // The test before may have left it on a ladder or crouching. The 40 frames after this are
        // 0.8 s for it to come to rest.
        kc->StateMachine().SetCurrentState(State::Default);
        steps(40);
    }
    // Looks before each step and once more after the last, so a condition that already holds costs
    // no frame. The usual limit of 500 steps is 10 s.
    bool until(auto condition, int most = 500) {
        for (int i = 0; i < most; i++) {
            if (condition()) return true;
            steps(1);
        }
        return condition();
    }
    void jump() { input.jumpDown = true; }
    float y() { return motor->position().y; }

    Ref<SceneObject> scene;
    Ref<Character> hero;
    Ref<Controls> controls;
    Ref<CharacterKC> kc;
    Ref<KinematicMotor> motor;
    CharacterKCInputPlayer input;
    vec2 stick{0};
    Logged log;
};

TEST_F(CharacterTest, JumpsAsHighAsItShould) {
    const float ground = y();
    jump();
    float apex = 0, when = 0;
    for (int i = 1; i < 60; i++) {
        steps(1);
        // Strictly higher, so when keeps the first frame at the top.
        if (y() - ground > apex) apex = y() - ground, when = float(i) * dt;
    }
    EXPECT_NEAR(apex, 2.08f, 0.02f);
    // 0.38 s are 19 frames; the tolerance lets it be one frame earlier or later.
    EXPECT_NEAR(when, 0.38f, 0.021f);
    EXPECT_EQ(kc->StateCurrent(), State::Default);
}

TEST_F(CharacterTest, JumpsALittleBeforeAndAfterItCould) {
    // A jump lasts 0.74 s; the second wish comes so long before its end.
    for (auto [before, jumps] : {std::pair(0.4f, true), std::pair(0.6f, false)}) {
        put({0, 0, -5});
        jump();
        // 37 frames are the 0.74 s. With 0.4 the second wish comes after 37 - 20 = 17 of them, and
        // the 26 frames that follow end six after the landing, when a remembered wish has lifted
        // it above 0.3 again.
        steps(37 - int(before / dt));
        jump();
        steps(int(before / dt) + 6);
        EXPECT_EQ(y() > 0.3f, jumps) << before;
        // Lets a second jump come down before the next round.
        steps(60);
    }
    for (auto [after, jumps] : {std::pair(0.4f, true), std::pair(0.6f, false)}) {
        put({0, 12, 13.5f}); // off the back of the peak
        stick = {0, 1};
        ASSERT_TRUE(until([&] { return !kc->IsStableOnGround(); }));
        // until() has already run the first frame in the air, so one is taken off: 0.4 s leave 19
        // more.
        steps(int(after / dt) - 1);
        jump();
        steps(2);
        // Without a jump it is falling by now and the speed is below zero.
        EXPECT_EQ(motor->baseVelocity.y > 5, jumps) << after;
    }
}

TEST_F(CharacterTest, WhoSteersHimselfGoesTheWaysOfTheWorld) {
    put({0, 0, -10});
    // The jump is wished for in each frame, so JumpEnabled alone decides between the two halves of
    // this test.
    CharacterKCInputAI wish{.moveVector = {1, 0, 0}, .lookVector = {1, 0, 0}, .jump = true};
    kc->JumpEnabled = false;
    const auto go = [&] {
        // Not by steps(), which would hand over the stick as well and overrule the wish.
        for (int i = 0; i < 20; i++) kc->SetInputs(wish), Frame::run(dt);
    };
    go();
    EXPECT_GT(motor->position().x, 1);
    EXPECT_GT(motor->forward().x, 0.9f);
    EXPECT_LT(y(), 0.1f);
    kc->JumpEnabled = true;
    go();
    // Twenty frames are 0.4 s, about the top of a jump, which comes at 0.38 s.
    EXPECT_GT(y(), 1);
}

TEST_F(CharacterTest, APushCountsOnceAndOnlyForWhoWalksOrJumps) {
    put({0, 0, -10});
    kc->AddVelocity({0, 8, 0});
    motor->forceUnground();
    steps(2);
    // Rising 2.08 in 0.38 s means that gravity takes about 29 from the speed per second, so two
    // frames cost some 1.2 of the 8.
    EXPECT_NEAR(motor->baseVelocity.y, 8, 1.5f);
    steps(60);
    kc->Stop();
    // Added while it is stopped, the push has to be dropped and not kept for the moment after
    // Unstop().
    kc->AddVelocity({0, 8, 0});
    kc->Unstop();
    steps(2);
    EXPECT_LT(y(), 0.1f);
}

TEST_F(CharacterTest, ADashEndsInTheAirAsFastAsItWalks) {
    put({-5, 0, -15}, 90);
    stick = {1, 0};
    steps(5);
    jump();
    steps(3);
    kc->DashByJoystick(12, 0.2f);
    steps(1);
    // The walk counts along with the dash, which alone would give 12.
    EXPECT_GT(motor->baseVelocity.x, 12);
    // Now 16 frames, 0.32 s, have passed since the dash of 0.2 s began, and the jump of 0.74 s is
    // still under way. What remains must be the walking speed of 4.5.
    steps(15);
    EXPECT_NEAR(motor->baseVelocity.x, 4.5f, 0.05f);
}

TEST_F(CharacterTest, ADashGoesAsFarOnASlowPhone) {
    for (float frame : {0.02f, 0.05f}) {
        put({-5, 0, -15}, 90);
        stick = {1, 0};
        steps(5);
        const float start = motor->position().x;
        kc->DashByJoystick(16, 0.4f);
        // Runs 20 frames of 0.02 or 8 of 0.05. Comparing with 0.399 keeps the rounding in the sum
        // from adding one more, and the controller goes on with the stick it was given last.
        for (float time = 0; time < 0.399f; time += frame) Frame::run(frame);
        EXPECT_NEAR(motor->position().x - start, 4.1f, 0.4f) << frame;
    }
}

TEST_F(CharacterTest, AJetpackLiftsAsLongAsItHasFuel) {
    put({-8, 0, -8});
    steps(50);
    EXPECT_EQ(kc->JetPackFuel(), 1);
    const float ground = y();
    input.jetpackDown = true;
    steps(5);
    EXPECT_NEAR(motor->baseVelocity.y, 3.83f, 0.01f);
    steps(145);
    // 150 frames are 3 s, and 3 times 3.83 is 11.5: the lift keeps its speed from the first frames
    // until here.
    EXPECT_NEAR(y() - ground, 11.5f, 0.15f);
    steps(20);
    // The button is still held, but the fuel is gone: it sinks and yet stays in the jetpack state.
    EXPECT_LT(motor->baseVelocity.y, 0);
    EXPECT_EQ(kc->StateCurrent(), State::Jetpack);
    input.jetpackDown = false;
    ASSERT_TRUE(until([&] { return kc->IsStableOnGround(); }));
    // It comes down from more than ten metres and lives, though a plain fall from 10.3 kills.
    EXPECT_FALSE(hero->IsDead());
    steps(60);
    EXPECT_EQ(kc->JetPackFuel(), 1);
}

TEST_F(CharacterTest, CrouchesLowAndSlow) {
    put({0, 0, -15});
    input.crouchDown = true;
    stick = {0, 1};
    steps(10);
    EXPECT_EQ(kc->StateCurrent(), State::Crouching);
    // 1.8 times 0.66 is about 1.19. The walking speed halves along with it, from 4.5 to 2.25.
    EXPECT_NEAR(motor->height(), 1.8f * 0.66f, 0.001f);
    EXPECT_NEAR(motor->baseVelocity.z, 2.25f, 0.01f);
    // The crouch began with a single frame of crouchDown and lasts until this.
    input.crouchUp = true;
    steps(10);
    EXPECT_NEAR(motor->height(), 1.8f, 0.001f);
    EXPECT_NEAR(motor->baseVelocity.z, 4.5f, 0.01f);
}

TEST_F(CharacterTest, WalksUpTheRampAndSlidesOffTheSteepOne) {
    put({7, 0, 0});
    stick = {0, 1};
    steps(120);
    EXPECT_GT(y(), 2);
    put({12, 0, 0});
    stick = {0, 1};
    steps(200);
    // After 4 s of pushing forward it has still won no height to speak of.
    EXPECT_LT(y(), 1);
}

TEST_F(CharacterTest, LeansWithTheSlopeWhereItIsToldTo) {
    auto other = World::instantiate(Template::fromText("other", R"(extends: character/figure
            CharacterKC.orientationBonusMethod: TowardsGroundSlopeAndGravity)"),
                                    {7, 4, 5}, noRotation);
    // steps() steers the hero, but its frames move this second figure too, which gets no input at
    // all.
    steps(200);
    EXPECT_NEAR(angleBetween(other->up(), axisUp), 30, 1);
    const vec3 place = other->position();
    steps(50);
    // One second later it must stand where it stood: leaning by 30 degrees may not turn into
    // creeping downhill.
    EXPECT_LT(glm::distance(other->position(), place), 0.01f);
}

TEST_F(CharacterTest, ClimbsLaddersAndLeavesThemAtBothEnds) {
    put({0, 0, 7});
    steps(20);
    EXPECT_EQ(kc->StateCurrent(), State::Default) << "it only stands before it";
    stick = {0, 1};
    ASSERT_TRUE(until([&] { return hero->IsClimbingLadder(); }));
    ASSERT_TRUE(until([&] { return y() > 3; })) << y();
    stick = {0, 0};
    steps(5);
    const float held = y();
    steps(20);
    // Exactly equal on purpose: without input nothing may pull at a climber, however little.
    EXPECT_EQ(y(), held);
    stick = {0, -1};
    ASSERT_TRUE(until([&] { return !hero->IsClimbingLadder(); }));
    EXPECT_NEAR(y(), 0, 0.1f);
    stick = {0, 1};
    ASSERT_TRUE(until([&] { return y() > 3; }));
    jump();
    steps(1);
    EXPECT_EQ(kc->StateCurrent(), State::Default);
    // The stick still points forward, towards the ladder, so -4.5 comes from the leap away from
    // it.
    EXPECT_NEAR(motor->baseVelocity.z, -4.5f, 0.1f);
    stick = {0, 0};
    steps(60);
    put({0, 0, 7});
    stick = {0, 1};
    // The height alone is reached while it still hangs on the ladder; it has to stand on the top
    // as well.
    ASSERT_TRUE(until([&] { return y() > 5.9f && kc->IsStableOnGround() && !hero->IsClimbingLadder(); }));
    steps(10);
    EXPECT_NEAR(y(), 6, 0.02f);
    // On to the peak, and down at its back.
    ASSERT_TRUE(until([&] { return y() > 11.9f && !hero->IsClimbingLadder(); }));
    // The stick is still held forward, so it walks over the edge of the peak, and a fall of about
    // 12 is deadly.
    ASSERT_TRUE(until([&] { return hero->IsDead(); }));
}

TEST_F(CharacterTest, PullsItselfUpOntoLedges) {
    struct Case {
        float height, speed; // of the ledge
        bool goes;           // the ledge, halfway
    };
    // A low ledge, a high one, one that drives sideways, and one that vanishes under its hands.
    for (Case c : {Case{2.4f, 0, false}, Case{3.2f, 0, false}, Case{2.4f, 1, false}, Case{2.4f, 0, true}}) {
        auto ledge = World::instantiate(Template::fromText("ledge", "extends: character/block\nlayer: Ledge"),
                                        {0, 0, -10}, noRotation);
        ledge->setLocalScale({3, c.height, 3});
        put({0, 0, -12.2f});
        stick = {0, 1};
        jump();
        ASSERT_TRUE(until([&] { return kc->StateCurrent() == State::ClimbUp; }, 100));
        // From here the climb has to finish by itself.
        stick = vec2(0);
        const float side = motor->position().x;
        int count = 0;
        for (; kc->StateCurrent() == State::ClimbUp && count < 100; count++) {
            // Moves before the character does in the same frame. At speed 1 that is 0.02 a frame,
            // about 1.14 sideways over a climb of 57 frames, and the character has to be carried
            // as far.
            if (ledge) ledge->setPosition(ledge->position() + vec3(c.speed * dt, 0, 0));
            // About halfway through the 57 frames. The climb must still end in its usual time
            // instead of waiting for a ledge that is gone.
            if (c.goes && count == 30) World::destroy(ledge);
            steps(1);
        }
        EXPECT_NEAR(float(count) * dt, 1.14f, 0.045f) << c.speed << c.goes;
        if (c.goes) continue;
        EXPECT_NEAR(y(), c.height, 0.02f) << c.speed;
        EXPECT_NEAR(motor->position().z, -11.3f, 0.03f) << c.speed;
        EXPECT_NEAR(motor->position().x - side, c.speed * float(count) * dt, 0.05f) << c.speed;
        World::destroy(ledge);
        steps(1);
    }
}

TEST_F(CharacterTest, DiesOnceAndComesBackWhereItBegan) {
    int deaths = 0, returns = 0;
    hero->EventDeath.add([&] { deaths++; });
    hero->EventRevive.add([&] { returns++; });
    put({5, 0, -5});
    controls->isLocked = true;
    for (int i = 0; i < 2; i++) jump(), steps(2); // the second wish dies with it
    hero->Kill();
    hero->Kill();
    EXPECT_EQ(deaths, 1);
    // The skin is hidden rather than removed, and a figure with rigid bodies takes its place until
    // the return.
    EXPECT_FALSE(hero->Renderer()->Skin()->object().active());
    EXPECT_TRUE(hero->object().getBelow<RigidBody>()) << "a figure that tumbles";
    // 110 frames without a return, then five more with one: the wait lies between 2.2 and 2.3 s.
    steps(int(2.2f / dt));
    EXPECT_EQ(returns, 0);
    steps(5);
    EXPECT_EQ(returns, 1);
    // Back to where the scene put it, not to (5, 0, -5), where it died.
    EXPECT_LT(glm::length(motor->position()), 0.1f);
    EXPECT_TRUE(hero->Renderer()->Skin()->object().active());
    EXPECT_FALSE(hero->object().getBelow<RigidBody>());
    // The lock was set before the death, and the return has to lift it, or the player could not
    // move.
    EXPECT_FALSE(controls->isLocked);
    stick = {0, 1};
    steps(20);
    EXPECT_GT(motor->position().z, 1);

    hero->Kill();
    // Names who returns, where, and which way it looks. This works within the call: no frame runs
    // before the checks below.
    StaticBus<Event_Character_ReviveDestination>::Post({hero, {5, 0, -5}, axisRight});
    EXPECT_FALSE(hero->IsDead()) << "without a wait";
    EXPECT_LT(glm::distance(motor->position(), vec3(5, 0, -5)), 0.1f);
    EXPECT_GT(motor->forward().x, 0.9f);
    // Longer than the usual wait, so a return that was still pending from Kill() would show up as
    // a third.
    steps(int(3 / dt));
    EXPECT_EQ(returns, 2) << "and not again";
}

TEST_F(CharacterTest, SurvivesTenMetresButNotMore) {
    for (auto [height, dies] : {std::pair(9.9f, false), std::pair(10.3f, true)}) {
        // A block is one high and stands on its position, so its top is at height. It goes once
        // the character is at rest, and the fall starts without any speed.
        auto block = World::instantiate(Template::fromText("block", "extends: character/block"), {0, height - 1, -12},
                                        noRotation);
        put({0, height, -12});
        World::destroy(block);
        // Ends either way, by death or by standing on the ground, so that a wrong limit fails the
        // check below and not this one.
        ASSERT_TRUE(until([&] { return hero->IsDead() || (y() < 1 && kc->IsStableOnGround()); }));
        EXPECT_EQ(hero->IsDead(), dies) << height;
    }
}

TEST_F(CharacterTest, FallsThroughATrapdoor) {
    auto floor = World::instantiate(Template::fromText("floor", "extends: character/block"), {0, 3, -12}, noRotation);
    floor->setLocalScale({3, 0.2f, 3});
    // The floor starts at 3 and is 0.2 thick. It stays where it is: the event is what lets the
    // character through.
    put({0, 3.2f, -12});
    StaticBus<Event_Character_Fall>::Post({hero});
    const Ref<Animator> figure = hero->Animator()->Animator();
    EXPECT_TRUE(figure->getBool("IsFalling"));
    steps(80);
    EXPECT_FALSE(figure->getBool("IsFalling"));
    // On the ground at 0, not back on the floor at 3.2.
    EXPECT_NEAR(y(), 0, 0.02f);
    EXPECT_TRUE(kc->IsStableOnGround());
}

TEST_F(CharacterTest, DamageKillsTheLiving) {
    auto health = hero->object().add<CharacterHealth>();
    health->Init(10);
    EXPECT_FALSE(health->TakeDamage(9));
    // The answer says whether this blow killed. Ten less 9 leaves 1, and the 3 after that stop at
    // zero instead of going to -2.
    EXPECT_TRUE(health->TakeDamage(3));
    EXPECT_EQ(health->Health().value(), 0);
    EXPECT_TRUE(hero->IsDead());
    // Whoever is dead cannot die again, so this blow reports nothing.
    EXPECT_FALSE(health->TakeDamage(1));
    ASSERT_TRUE(until([&] { return !hero->IsDead(); }));
    EXPECT_TRUE(health->TakeDamage(10)) << "nobody lives for ever";
}

TEST_F(CharacterTest, WalksByItselfUntilSomethingBreaksItOff) {
    std::string told;
    put({0, 0, -5});
    // The first callback tells of the arrival within 0.1, the second of a walk that was broken
    // off.
    hero->MoveOverrideTo({3, 0, -5}, 0.1f, [&] { told += "there "; }, [&] { told += "broken "; });
    ASSERT_TRUE(until([&] { return !told.empty(); }));
    EXPECT_NEAR(motor->position().x, 3, 0.2f);
    EXPECT_FALSE(controls->isOverride);
    hero->MoveOverrideTo({-3, 0, -5}, 0.1f, {}, [&] { told += "first "; });
    // A new order ends the one before it, which hears so through its own callback.
    hero->MoveOverrideTo({-3, 0, -5}, 0.1f, {}, [&] { told += "second "; });
    // Five frames are too few for the way from 3 to -3, so the second walk is still going on when
    // the death comes.
    steps(5);
    EXPECT_TRUE(controls->isOverride);
    hero->Kill();
    hero->Revive(vec3(0), noRotation);
    EXPECT_EQ(told, "there first second ");
    EXPECT_FALSE(controls->isOverride) << "the stick would stay dead";
}
} // namespace
