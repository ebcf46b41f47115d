/*
 * Takes a climber through climbing, falling, landing and being paid, on a ladder short enough for
 * heights and times to be worked out by hand. TestInput stands in for the joystick: climbTo()
 * pushes the stick up and jumpOff() lets it go and asks for a jump. The reward grows with the
 * height in CoinRewardCalculator and reaches the wallet after the fall, so tests let time run
 * before they look there. The multipliers and remote settings outlive a test, so TearDown sets
 * them back.
 */
#include "engine/animation/Animator.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/scene/World.h"
#include "engine/services/Services.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/climber/AutoClimbController.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/ClimbFatigueSystem.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/InputProviders.h"
#include "game/tower/climber/PlayerMovement.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/worlds/MRV_Static.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"
#include "tests/tower/LadderYard.h"

using namespace RiridAzaDuvu::Character::Movement;

namespace {

class TestInput : public Component, public IInputProvider {
    COMPONENT(TestInput, Component)
public:
    vec2 GetMovementInput() const override { return stick; }
    // Asking uses the press up, so setting jumps once gives one jump and not one in each frame.
    bool JumpPressed() override { return std::exchange(jumps, false); }
    float GetClimbInput() const override { return stick.y; }
    vec2 stick{0};
    bool jumps = false;
};
DESCRIBE(TestInput) {}

// A climber before a ladder of 60 m that leads onto a roof.
struct ClimberTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        RemoteConfig::CONFIG().MorvaneConfig.isJumpOffBonus = false;
        // Wing energy 90 and skin energy 0 give a speed of 13, on which the heights and times
        // below rest. The joystick is taken out so that TestInput alone steers.
        yard = World::instantiate(Template::fromText("yard", ladderYard + R"(
            /Goal: {
                position: [0, 60, 17], BoxCollider: { center: [0, 2.5, 0], size: [10, 5, 10], trigger: true }, GoalArea.cupReward: /Goal/Pad
                /Pad: { BoxCollider: { center: [0, 1, 0], size: [4.4, 2, 4.4], trigger: true }, CupRewardArea.cup: /Goal/Pad/Cup, /Cup: {} }
            }
            /Flag.HighFlag.top: /LadderTop
            /Climber: { extends: tower/climber, position: [0, 0, 10], JoystickInputProvider: null, TestInput: {}, ClimbController: { wingEnergy: 90, skinEnergy: 0 }, /Figure.CharacterSkin_Container: null }
        )"));
        climber = yard->find("Climber");
        input = climber->get<TestInput>();
        ladder = climber->get<ClimbController>();
        run(0.2);
    }
    void TearDown() override {
        RemoteConfig::CONFIG().MorvaneConfig.isJumpOffBonus = true;
        MRV_Static::CoinFactor.setValue(1);
        MRV_Static::MapCoinMultiplier.setValue(1);
        MRV_Static::MapClimbSpeedMultiplier.setValue(1);
        HubTest::TearDown();
    }
    // Gives up after 3600 frames, a minute of game time. The stick is still up on return, so he
    // climbs on unless the caller changes it, and he may be one frame's way too high: 13 / 60, or
    // 0.22.
    void climbTo(float metres) {
        input->stick = {0, 1};
        for (int i = 0; i < 3600 && climber->position().y < metres; i++) run(1 / 60.0);
    }
    // Returns after a single frame, with the fall just begun.
    void jumpOff() {
        input->stick = vec2(0);
        input->jumps = true;
        run(1 / 60.0);
    }

    Ref<SceneObject> yard, climber;
    Ref<TestInput> input;
    Ref<ClimbController> ladder;
    Logged log;
};

} // namespace

TEST_F(ClimberTest, HeightPaysOnceAtTheFootOfTheLadder) {
    CValue<double>& wallet = Game::DataCurrency::Get(CurrencyType::Coin);
    const double before = wallet.value();
    climbTo(26);
    EXPECT_NEAR(ladder->ClimbSpeed(), 13, 1e-4);
    const double reward = climber->get<CoinRewardCalculator>()->CurrentReward();
    // A height of 26 pays 1040, or 40 for each unit. One frame more adds 0.22 * 40, nearly 9,
    // hence the tolerance.
    EXPECT_NEAR(reward, 1040, 9);
    jumpOff();
    EXPECT_FALSE(ladder->IsClimbing());
    // A fall from here takes about 1.6 s, so nothing is paid after 1.4 s and all of it after 2.6
    // s.
    run(1.4);
    EXPECT_EQ(wallet.value(), before) << "he is still on his way";
    run(1.2);
    EXPECT_NEAR(wallet.value(), before + reward, 9);
    EXPECT_LT(climber->position().z, 9.5f) << "away from the ladder";
    const double paid = wallet.value();
    input->jumps = true; // from the ground
    run(2);
    EXPECT_EQ(wallet.value(), paid);
}

TEST_F(ClimberTest, WhoClimbsAgainBeforeHeIsPaidIsPaidForBothClimbs) {
    CValue<double>& wallet = Game::DataCurrency::Get(CurrencyType::Coin);
    const double before = wallet.value();
    climbTo(26);
    jumpOff();
    input->stick = {0, 1};
    run(3.2); // down, back to the ladder, and up
    const double second = climber->get<CoinRewardCalculator>()->CurrentReward();
    EXPECT_GT(second, 300);
    jumpOff();
    run(3);
    // Twice the tolerance of a single climb, as two rewards are added up.
    EXPECT_NEAR(wallet.value(), before + 1040 + second, 18);
}

TEST_F(ClimberTest, WhoLeavesInHisFallIsPaidOnce) {
    // Asks for the wallet anew each time, so that no reference is kept across eventDelete() below.
    const auto coins = [] { return Game::DataCurrency::Get(CurrencyType::Coin).value(); };
    const double before = coins();
    climbTo(26);
    jumpOff();
    run(0.3);
    // The reward must not be lost with the climber who was to bring it down: it is paid although
    // he never lands.
    World::destroy(yard);
    run(0.1);
    const double paid = coins();
    EXPECT_NEAR(paid, before + 1040, 9);
    CDataBlockHelper::eventDelete(); // the game starts again
    EXPECT_EQ(coins(), paid);
}

TEST_F(ClimberTest, WhoClimbsToTheEndStandsOnTheRoofAndKeepsTheReward) {
    for (double pace : {0.25, 1.0, 16.0}) {
        MRV_Static::MapClimbSpeedMultiplier.setValue(pace);
        // Each pace starts again from the ground, and the reward below is that of one climb, not
        // the sum of those before.
        climber->setPosition({0, 0, 10});
        run(1.2);
        climbTo(59.9f);
        // The stick is still held up from climbTo(), which carries him over the end of the ladder
        // and onto the roof.
        run(1);
        input->stick = vec2(0);
        run(0.5);
        EXPECT_NEAR(climber->position().y, 60, 0.1) << pace;
        EXPECT_GT(climber->position().z, 12) << pace;
        EXPECT_FALSE(ladder->IsClimbing()) << pace;
        // The fastest are carried back from up to seven metres higher: two frames of theirs.
        EXPECT_NEAR(climber->get<CoinRewardCalculator>()->CurrentReward(), 2540, 145) << pace;
    }
}

TEST_F(ClimberTest, WhoClimbsOnAndOnGetsSlowerUntilHeHasRested) {
    MRV_Static::MapClimbSpeedMultiplier.setValue(0.5);
    // At 6.5 this takes 4.9 s, and he still has his full speed. After 8.2 s in all he is down to
    // half of it.
    climbTo(32);
    EXPECT_NEAR(ladder->ClimbSpeed(), 6.5, 1e-4);
    run(3.3);
    EXPECT_NEAR(ladder->ClimbSpeed(), 3.25, 1e-4);
    // Hanging still on the ladder counts as rest. After 2.9 s he is as slow as before, after 3.1 s
    // he has his full speed again.
    input->stick = vec2(0);
    run(2.9);
    EXPECT_NEAR(ladder->ClimbSpeed(), 3.25, 1e-4);
    run(0.2);
    EXPECT_NEAR(ladder->ClimbSpeed(), 6.5, 1e-4);
}

TEST_F(ClimberTest, NobodyTiresForAWhileAfterAVideo) {
    Ref<ClimbFatigueSystem> fatigue = climber->get<ClimbFatigueSystem>();
    MRV_Static::MapClimbSpeedMultiplier.setValue(0.25);
    // At 3.25 this takes 5.2 s, long enough to reach the first level of tiredness.
    climbTo(17);
    EXPECT_EQ(fatigue->CurrentFatigueLevel(), FatigueLevel::Light);
    fatigue->SetFatigueImmunity(8);
    run(7.9);
    EXPECT_EQ(fatigue->CurrentFatigueLevel(), FatigueLevel::None);
    EXPECT_NEAR(ladder->ClimbSpeed(), 3.25, 1e-4);
    // Tired again within 0.2 s, where the first time took him 5 s: the immunity hides his
    // tiredness and does not wipe it out.
    run(0.2);
    EXPECT_EQ(fatigue->CurrentFatigueLevel(), FatigueLevel::Light);
}

TEST_F(ClimberTest, VideosDoubleARewardOnceAndGiftsComeOnTop) {
    Ref<CoinRewardCalculator> reward = climber->get<CoinRewardCalculator>();
    CValue<double>& wallet = Game::DataCurrency::Get(CurrencyType::Coin);
    const double before = wallet.value();
    // Doubling nothing must not use up the doubling, or the call after the climb would have no
    // effect.
    reward->DoubleReward();
    EXPECT_EQ(reward->CurrentReward(), 0) << "nothing to double yet";
    climbTo(10);
    const double plain = reward->CurrentReward();
    reward->DoubleReward();
    // The second call changes nothing. With a plain reward of 100 the outcome is 100 * 2 + 30 =
    // 230, not 430. No frame runs in between, so the height cannot add to it and the values can be
    // compared exactly.
    reward->DoubleReward();
    reward->AddExtraCoinReward(30);
    EXPECT_DOUBLE_EQ(reward->CurrentReward(), plain * 2 + 30);
    jumpOff();
    run(3);
    EXPECT_DOUBLE_EQ(wallet.value(), before + plain * 2 + 30);
    EXPECT_FALSE(reward->HasDoubledReward()) << "the next climb has its own video";
}

TEST_F(ClimberTest, AutomaticClimbingFollowsTheLadder) {
    Ref<AutoClimbController> itself = climber->get<AutoClimbController>();
    climbTo(10);
    itself->StartAutoClimb();
    Ref<IInputProvider> wishes = climber->get<AutoClimbInputProvider>();
    // A push of 0.05 is too slight to count as a wish, so the automatic climb goes on upwards; one
    // of 0.2 replaces it.
    input->stick = {0, -0.05f};
    EXPECT_EQ(wishes->GetClimbInput(), 1);
    input->stick = {0, -0.2f};
    EXPECT_EQ(wishes->GetClimbInput(), -0.2f) << "his own wish comes first";
    input->stick = vec2(0);
    // On a reversed ladder the automatic push changes its sign.
    ladder->SetInLadderZone(true, {0, 0, 1}, LadderType::Reverse);
    EXPECT_EQ(wishes->GetClimbInput(), -1);
}

TEST_F(ClimberTest, TheGroundIsFeltBeforeALandingHoweverFastItComes) {
    int felt = 0;
    climber->get<CharacterMotor>()->OnNearGround.add([&felt] { felt++; });
    // From 2000 he comes down much faster than from 20 and covers far more in a frame, yet the
    // signal must be neither skipped nor repeated.
    for (float height : {20.f, 2000.f}) {
        input->stick = {0, 1};
        climber->setPosition({0, 0, 10});
        run(1.5);
        jumpOff();
        climber->setPosition({0, height, 0});
        // Cleared only now, so that signals from setting him up do not count.
        felt = 0;
        run(15);
        EXPECT_EQ(felt, 1) << height;
        EXPECT_NEAR(climber->position().y, 0, 0.1);
    }
}

TEST_F(ClimberTest, AStepOffTheLowestRungIsNoFall) {
    auto thuds = [] { return services().haptics.played[size_t(Haptic::MediumImpact)]; };
    const int before = thuds();
    climbTo(26);
    jumpOff();
    run(3);
    EXPECT_EQ(thuds(), before + 1);
    // Two frames of climbing are enough for this, so he is on the ladder but hardly above the
    // ground.
    climbTo(0.4f);
    EXPECT_TRUE(ladder->IsClimbing());
    input->stick = {0, -1};
    run(1);
    EXPECT_FALSE(ladder->IsClimbing());
    EXPECT_EQ(thuds(), before + 1);
}

TEST_F(ClimberTest, FallsTakeAsLongAsTheyAreFeltToTake) {
    struct Case {
        float height, seconds;
    };
    int landings = 0;
    double landed = 0;
    climber->get<CharacterMotor>()->OnLanded.add([&](bool hasJustClimbed) {
        // Adds one only for a landing after a climb, so being set down on the ground between cases
        // does not count.
        landings += hasJustClimbed;
        landed = gameClock.time;
    });
    // From 2500 the fall takes 9.17 s against 1.57 s from 25: a hundred times the height in about
    // six times the time, where plain free fall would need ten times.
    for (const Case& c : {Case{16, 1.40f}, Case{25, 1.57f}, Case{2500, 9.17f}}) {
        climber->setPosition({0, 0, 10});
        run(1.5);
        // He has to take hold of the ladder first, for only then does the landing report a climb.
        // The height of the fall is set by hand after the jump.
        climbTo(1);
        landings = 0;
        const double start = gameClock.time;
        jumpOff();
        climber->setPosition({0, c.height, 10});
        run(11);
        EXPECT_EQ(landings, 1) << c.height;
        // The clock is read before the frame of the jump; 0.05 s allows for three frames.
        EXPECT_NEAR(landed - start, c.seconds, 0.05) << c.height;
        EXPECT_NEAR(climber->position().y, 0, 0.1);
    }
}

TEST_F(ClimberTest, TheCupOnTheRoofPaysOnceAndComesBack) {
    const CValue<double>& cups = Game::DataCurrency::Get(CurrencyType::Cup);
    const double before = cups.value();
    auto visit = [&](vec3 place, double seconds) { climber->setPosition(place), run(seconds); };
    visit({0, 60, 17}, 1);
    // The pad reaches from z 14.8 to 19.2 and the goal around it from 12 to 22. At 13 he has left
    // the cup but not the roof, so even 6 s there do not bring it back.
    visit({0, 60, 13}, 6);
    visit({0, 60, 17}, 1);
    EXPECT_EQ(cups.value(), before + 50) << "he was on the roof all the time";
    // Away from the roof 5.2 s are enough for the cup to return.
    visit({0, 0, 0}, 5.2);
    visit({0, 60, 17}, 1);
    EXPECT_EQ(cups.value(), before + 100);
}

TEST_F(ClimberTest, WingsAndSkinDecideHowFastHeClimbs) {
    // The two energies are added up: 60 + 30 give the same 13 as the 90 of the fixture.
    ladder->SetWingEnergy(60);
    ladder->SetSkinEnergy(30);
    EXPECT_NEAR(ladder->ClimbSpeed(), 13, 1e-4);
    // Far beyond what a float can hold, and still the result is the limit and not infinity.
    ladder->SetWingEnergy(1e300);
    EXPECT_EQ(ladder->ClimbSpeed(), 200) << "nobody is faster";
}

TEST_F(ClimberTest, PetsAndWorldsMultiplyTheReward) {
    struct Case {
        double pets, world;
        float height;
        double coins;
    };
    // These heights pay 10 for each unit, times both multipliers: 10 * 10 * 2 * 3 = 600. A height
    // of 4 pays nothing, 4.5 already pays 45. At 0.05 a height of 6 would come to 3, but 5 is
    // paid, and a pet factor of 0 counts as 1.
    for (const Case& c :
         {Case{1, 1, 4, 0}, Case{1, 1, 4.5f, 45}, Case{2, 3, 10, 600}, Case{0.05, 1, 6, 5}, Case{0, 1, 10, 100}}) {
        MRV_Static::CoinFactor.setValue(c.pets);
        MRV_Static::MapCoinMultiplier.setValue(c.world);
        EXPECT_DOUBLE_EQ(climber->get<CoinRewardCalculator>()->CalculateReward(c.height), c.coins) << c.height;
    }
}

TEST_F(ClimberTest, WhoeverSteersHimIsFoundAndReplaced) {
    using Type = InputProviderFactory::InputType;
    const auto kind = [](const Ref<SceneObject>& climber) {
        return InputProviderFactory::GetCurrentInputType(climber);
    };
    // The automatic provider is reported although TestInput is there as well; the next line finds
    // TestInput as the base beneath it.
    EXPECT_EQ(kind(climber), Type::AutoClimb);
    EXPECT_EQ(InputProviderFactory::GetExistingBaseInputProvider(climber), Ref<IInputProvider>(input));
    EXPECT_EQ(InputProviderFactory::CreateInputProvider(nullptr, Type::Default), nullptr);

    const Ref<SceneObject> other = SceneObject::create("Other", yard);
    EXPECT_EQ(kind(other), std::nullopt);
    const Ref<IInputProvider> keys = InputProviderFactory::CreateInputProvider(other, Type::Custom);
    EXPECT_EQ(kind(other), Type::Default) << "keys stand in";
    // Asking for the kind that is already there returns the same provider and adds no second one.
    EXPECT_EQ(InputProviderFactory::CreateInputProvider(other, Type::Default), keys);
    InputProviderFactory::CreateInputProvider(other, Type::Joystick);
    EXPECT_EQ(kind(other), Type::Joystick);
    // The joystick has replaced the keys, so only one provider is left to answer.
    EXPECT_EQ(other->getAll<IInputProvider>().size(), 1u);
}

TEST_F(ClimberTest, HisFlagStaysAsHighAsHeHasBeen) {
    const auto flag = [this] { return yard->find("Flag")->position().y; };
    climbTo(26);
    // The flag hangs between 0 and 1 above his greatest height, which the middle of 26.5 and the
    // tolerance of 0.5 allow for.
    EXPECT_NEAR(flag(), 26.5f, 0.5f);
    jumpOff();
    run(3);
    climbTo(20);
    EXPECT_NEAR(flag(), 26.5f, 0.5f);
    climbTo(30);
    EXPECT_NEAR(flag(), 30.5f, 0.5f);
}

TEST_F(ClimberTest, HisHandsTakeRealRungs) {
    climbTo(3);
    // Slowed down so that a frame moves him only 1.5 / 60 = 0.025, less than the 0.03 allowed
    // below.
    ladder->SetClimbSpeed(1.5f);
    const Ref<Animator> figure = climber->getBelow<Animator>();
    // Doubled because each full round of Pulls has two grips, one at every whole number here.
    const auto pulls = [&] { return 2 * figure->getFloat("Pulls"); };
    int taken = 0;
    for (float before = pulls(); climber->position().y < 9; before = pulls()) {
        run(1 / 60.0);
        if (std::floor(pulls()) == std::floor(before)) continue;
        taken++;
        // The rungs lie 0.5 apart, starting at 0.25. A grip seen in this frame happened at most
        // 0.025 ago, so he may be no further than that past a rung.
        EXPECT_LT(std::fmod(climber->position().y - 0.25f, 0.5f), 0.03f) << "between two rungs";
    }
    EXPECT_GE(taken, 3);
    while (pulls() - std::floor(pulls()) < 0.9f) run(1 / 60.0);
    // He stops when nine tenths of the way to the next grip are done. A second later the hand must
    // have moved on or back from there and not be left reaching.
    input->stick = vec2(0);
    run(1);
    EXPECT_LT(pulls() - std::floor(pulls()), 0.7f) << "hangs in the air";
}

TEST_F(ClimberTest, SettingsStayWithinTheirBounds) {
    // A full push is 1, so with a threshold of 2 he can never take hold.
    ladder->SetClimbThresholds(2, -0.3f);
    input->stick = {0, 1};
    run(2);
    EXPECT_FALSE(ladder->IsClimbing()) << "more than a full push";
    ladder->SetClimbThresholds(0.1f, -0.1f);
    climbTo(10);
    // Zeros do not bring the animation to a halt: moving still gives at least 0.1 or 0.2, and only
    // a climb input of 0 gives 0.
    ladder->SetAnimationSpeedParameters(0, 0);
    EXPECT_NEAR(ladder->GetClimbAnimationSpeed(-1), 0.1f, 1e-5) << "the slowest";
    EXPECT_NEAR(ladder->GetClimbAnimationSpeed(1), 0.2f, 1e-5);
    EXPECT_EQ(ladder->GetClimbAnimationSpeed(0), 0);
    ladder->SetClimbSpeed(-1);
    EXPECT_EQ(ladder->ClimbSpeed(), 0);
    // Works the speed out from the energies again, which drops the one set by hand.
    ladder->RecalculateBaseSpeed();
    EXPECT_NEAR(ladder->ClimbSpeed(), 13, 1e-4);
}
