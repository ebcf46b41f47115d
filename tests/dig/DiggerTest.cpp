/*
 * Plays the digger's controls against simulated time and checks what he does: strokes, rests,
 * depth, flight, walking, the way home and the ground beneath him. Most tests act through a tap, a
 * pointer event or a fed key, let some seconds run and then read the holes, the position or the
 * events collected in a string. Nothing moves between an input and the next run, so the lengths of
 * the runs are part of what is tested. Several tests end by asking that no error was logged.
 */
#include "tests/dig/DiggerTest.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Frame.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/ui/pointer/Pointers.h"
#include "game/dig/player/DiggerPlayerMovement.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "game/dig/player/dig/DigCooldownSystem.h"
#include "game/dig/player/input/DiggerInputProviders.h"
#include "game/dig/player/input/FlyButton.h"
#include "game/dig/scene/CVK_Character.h"
#include "game/hub/wallet/DataCurrency.h"

using namespace DiggerMode::Character;
using namespace DiggerMode::Character::Movement;

// The hole comes about half a second after the tap: none at 0.45 s, one at 0.55 s. The second tap
// of the pair and the one in mid-swing must not add a stroke of their own.
TEST_F(DiggerTest, TapsDigOneAfterTheOther) {
    tap(), tap();
    run(0.45);
    EXPECT_EQ(holes, 0);
    tap(); // while the pickaxe swings
    run(0.1);
    EXPECT_EQ(holes, 1);
    for (int i = 0; i < 5; i++) tap(), run(0.5); // while it rests
    EXPECT_EQ(holes, 1);
    // Some 3 s have passed since the first tap, so this second leads past the end of the rest. A
    // tap that had been remembered would show itself as another hole.
    run(1);
    EXPECT_EQ(holes, 1); // and none of them was kept
    tap();
    run(0.6);
    EXPECT_EQ(holes, 2);
    EXPECT_EQ(log.errors(), "");
}

// The second place is straight above the shop's trigger box, which lies on the Ground layer but
// must not count as something to dig. The stroke is still swinging after 0.9 s and over by 1.1 s,
// and since it made no hole, no rest of 3 s follows.
TEST_F(DiggerTest, NothingIsDugInTheAir) {
    for (vec3 place : {vec3(0, 30, 0), vec3(10, 30, 0)}) {
        digger->setPosition(place);
        tap();
        run(0.9);
        EXPECT_TRUE(pickaxe->IsDigging());
        run(0.2);
        EXPECT_TRUE(digger->get<DigControllerCooldownIntegration>()->CanDig()); // without a rest
    }
    EXPECT_EQ(holes, 0);
}

// The boxes reach to x = -0.31 and x = 0.31, which leaves a gap of 0.62 under the middle of the
// digger. A look for ground straight down from his centre alone would miss both rims.
TEST_F(DiggerTest, WhoeverRestsOnTheRimsOfAGapDigs) {
    World::instantiate(Template::fromText("rims", R"(
        /Left: { layer: Terrain, position: [-2.31, 20, 0], BoxCollider: { size: [4, 2, 4] } }
        /Right: { layer: Terrain, position: [2.31, 20, 0], BoxCollider: { size: [4, 2, 4] } }
    )"));
    digger->setPosition({0, 21.6f, 0});
    run(1);
    // The tops of the boxes are at y = 21. Had he slipped through the gap, a hole dug further down
    // would prove nothing, so the test ends here.
    ASSERT_GT(digger->position().y, 21);
    tap();
    run(1);
    EXPECT_EQ(holes, 1);
}

TEST_F(DiggerTest, SomeStrokesTakeAllOfHim) {
    const Ref<Animator> body = digger->getBelow<Animator>();
    std::string ways;
    while (holes < 10) {
        tap();
        run(0.3);
        // The kind of swing is read 0.3 s into the stroke, before the hole is made. The cast to
        // int gives one digit for each stroke, so the third character of the text belongs to the
        // third hole.
        ways += std::to_string(int(body->getFloat("Swing")));
        run(9); // he rests longer the deeper he is
        // Holes and digits must keep step. Without this, a stroke that digs nothing would shift
        // the pattern, and if none dug the loop would never end.
        ASSERT_EQ(holes, int(ways.size()));
    }
    EXPECT_EQ(ways, "0010020013"); // leapt into, whirled round with, head over heels
    EXPECT_EQ(log.errors(), "");
}

TEST_F(DiggerTest, DigsShrinkWithDepthAndGrowAgain) {
    auto depth = digger->get<DepthTracker>();
    auto gate = digger->get<DigControllerCooldownIntegration>();
    // Depth is measured downwards from the starting height, so negative metres put him above the
    // start.
    auto go = [&](float metres) { depth->UpdateDepth({0, depth->StartDepth() - metres, 0}); };
    struct Case {
        float metres, size, rest;
    };
    // Size and rest both start from 3. At 12 m they are 3 × 0.9 = 2.7 and 3 × 1.2 = 3.6; at 200 m
    // they have stopped at 30% and 300%, so a dig never shrinks to nothing. Above the start
    // nothing is scaled.
    for (const Case& c : {Case{12, 2.7f, 3.6f}, Case{200, 0.9f, 9}, Case{-2, 3, 3}}) {
        go(c.metres);
        EXPECT_NEAR(pickaxe->DigPower(), c.size, 0.001f) << c.metres;
        EXPECT_NEAR(gate->CurrentDigDuration(), c.rest, 0.001f) << c.metres;
    }
    // Each trip goes down to 75 m in steps of 5 and jumps back to the top. If a change were
    // applied to the last scaled value rather than to the base, the error would pile up over a
    // hundred trips.
    for (int trip = 0; trip < 100; trip++)
        for (float metres = 0; metres < 80; metres += 5) go(metres);
    go(0);
    EXPECT_NEAR(pickaxe->DigPower(), 3, 0.001f);
    EXPECT_NEAR(gate->CurrentDigDuration(), 3, 0.001f);

    go(32);
    EXPECT_EQ(depth->GetDepthScalingDisplayText(), "Level 6 | Dig: 70% | Cooldown: 160%");
    // The switch has to act at once at the present depth, without another UpdateDepth: 3 when off,
    // 3 × 0.7 = 2.1 when on again.
    depth->SetDepthScalingEnabled(false);
    EXPECT_NEAR(pickaxe->DigPower(), 3, 0.001f);
    depth->SetDepthScalingEnabled(true);
    EXPECT_NEAR(pickaxe->DigPower(), 2.1f, 0.001f);
    EXPECT_GT(depth->MaxDepth(), 70);
    // Digs directly, without tap or rest, so that HasDug is true before the reset has to clear it.
    pickaxe->PerformDig({0, -1, 0}, -axisUp);
    EXPECT_TRUE(depth->HasDug());
    float powerThere = 0; // as who hears of the new depth finds it
    // The power is read inside the notification. It must already be back at 3 there, so the
    // scaling has to be undone before the news goes out; a 0 would mean that nobody was told.
    depth->OnDepthChanged.add(depth.get(), [&] { powerThere = pickaxe->DigPower(); });
    depth->ResetDepth();
    EXPECT_NEAR(powerThere, 3, 0.001f);
    EXPECT_NEAR(pickaxe->DigPower(), 3, 0.001f);
    EXPECT_EQ(depth->MaxDepth(), 0);
    EXPECT_FALSE(depth->HasDug());
}

TEST_F(DiggerTest, FliesUntilTheButtonIsLetGoOrGone) {
    auto button = yard->getBelow<UI::FlyButton>();
    auto jetpack = digger->get<FlyController>();
    int presses = 0;
    button->AddFlyAction([&] { presses++; });
    Pointers::send(&button->object(), Pointers::Kind::Down, {});
    run(0.35);
    // Four calls in 0.35 s fit one at the press and one after each further tenth of a second.
    EXPECT_EQ(presses, 4);
    EXPECT_TRUE(jetpack->IsFlying());
    run(5); // beyond its strength, which only keeps it from starting again
    EXPECT_TRUE(jetpack->IsFlying());
    EXPECT_GT(digger->position().y, 30);
    // An object that is switched off gets no Up here, so the button itself has to end the hold, or
    // he would fly on for good.
    button->object().setActive(false);
    run(0.1);
    EXPECT_FALSE(jetpack->IsFlying());
    EXPECT_NEAR(jetpack->CurrentFlyEnergy(), 11, 1);
}

TEST_F(DiggerTest, TheJetpackStopsWhenItsEnergyIsTakenAway) {
    auto jetpack = digger->get<FlyController>();
    int news = 0, depleted = 0;
    jetpack->OnFlyEnergyChanged.add([&] { news++; });
    jetpack->OnEnergyDepleted.add([&] { depleted++; });
    run(0.5);
    EXPECT_EQ(news, 0) << "it was full";
    jetpack->StartFlying();
    // More than the jetpack holds: the flight ends within the call, and both events come just
    // once. No time runs in between, so the one piece of news can't stem from the flight itself.
    jetpack->ConsumeEnergy(200);
    EXPECT_FALSE(jetpack->IsFlying());
    EXPECT_EQ(depleted, 1);
    EXPECT_EQ(news, 1);
    // Just too little to take off with. Having some energy isn't enough to start, though a flight
    // under way may use up the last of it.
    jetpack->AddEnergy(9.9f);
    jetpack->StartFlying();
    EXPECT_FALSE(jetpack->IsFlying());
    jetpack->RefillEnergy();
    jetpack->StartFlying();
    EXPECT_EQ(jetpack->FlySpeed(), 4);
    // Forbidding flight ends the one in progress but takes no energy. The percentage is a
    // fraction, so a full jetpack reads 1.
    jetpack->SetCanFly(false);
    EXPECT_FALSE(jetpack->IsFlying());
    EXPECT_EQ(jetpack->EnergyPercentage(), 1);
}

TEST_F(DiggerTest, StrokesAndRestsCanBeCancelledAndForbidden) {
    auto gate = digger->get<DigControllerCooldownIntegration>();
    auto rest = digger->get<DigCooldownSystem>();
    std::string heard;
    gate->OnDigStarted.add([&] { heard += "rest "; });
    gate->OnDigCancelled.add([&] { heard += "cancelled "; });
    gate->OnDigCompleted.add([&] { heard += "completed "; });

    tap();
    run(0.3);
    // At 0.3 s the stroke hasn't reached the moment of its hole, so stopping it leaves the ground
    // whole and starts no rest. The animation that follows swings without digging, and 1.1 s let
    // it finish.
    pickaxe->StopCurrentDig();
    pickaxe->TriggerDigAnimationOnly();
    run(1.1);
    EXPECT_EQ(holes, 0);
    gate->SetCanDig(false);
    tap();
    run(0.7);
    EXPECT_EQ(holes, 0);
    gate->SetCanDig(true);
    tap();
    run(0.7);
    EXPECT_EQ(holes, 1);
    EXPECT_FALSE(rest->TryStartDig());
    // Cancelling ends the rest at once, and the 4 s that follow are longer than the 3 s it had to
    // last. A "completed" arriving then would mean that its clock had gone on. The single "rest"
    // belongs to the one stroke that made a hole.
    rest->CancelDig();
    EXPECT_TRUE(gate->CanDig());
    run(4);
    EXPECT_EQ(heard, "rest cancelled ");
    EXPECT_TRUE(rest->TryStartDig());

    struct Case {
        float speed;
        const char* description;
    };
    // A speed above 1 is given as it is, 1.5 as 150%; one below 1 as the time it costs, 1 / 0.5 =
    // 200%. Zero has no such inverse and must read like the 0.5 before it.
    for (const Case& c : {Case{1.5f, "150% faster"}, Case{0.5f, "200% slower"}, Case{0, "200% slower"}}) {
        rest->SetDigSpeed(c.speed);
        EXPECT_EQ(rest->GetDigSpeedDescription(), c.description);
    }
}

TEST_F(DiggerTest, WhoIsHeldBackGoesNowhere) {
    auto legs = digger->get<DiggerPlayerMovement>();
    auto motor = digger->get<DiggerCharacterMotor>();
    auto button = yard->getBelow<UI::FlyButton>();
    std::string heard;
    motor->OnGrounded.add([&] { heard += "ground "; });
    motor->OnAirborne.add([&] { heard += "air "; });
    legs->OnFlyingStateChanged.add([&](bool flies) { heard += flies ? "flies " : "falls "; });

    // The button goes down while the lock still holds. Nothing happens for 0.4 s, and by 0.7 s he
    // flies without a second press, so the hold is looked at again when the lock has run out.
    legs->SetMovementLock(0.5f);
    Pointers::send(&button->object(), Pointers::Kind::Down, {});
    run(0.4);
    EXPECT_EQ(heard, "");
    run(0.3);
    // The order counts: flying is announced before the feet leave the ground.
    EXPECT_EQ(heard, "flies air ");
    EXPECT_TRUE(motor->IsRising());
    EXPECT_FALSE(DigMode_Static::IsStableOnGround());
    DigMode_Static::SetLockPlayer(true);
    // The finger is lifted while the player is locked. The flight ends only after the lock is
    // gone, and no second "air" is heard then, because he has been off the ground all along.
    Pointers::send(&button->object(), Pointers::Kind::Up, {});
    run(0.2);
    EXPECT_TRUE(legs->IsFlying()) << "what runs goes on";
    DigMode_Static::SetLockPlayer(false);
    run(2);
    EXPECT_EQ(heard, "flies air falls ground ");
}

TEST_F(DiggerTest, WhoPushesAgainstAWallLeansOnItAndDoesNotRest) {
    // The near face of the wall is at z = 1.5, so he has a short run before he meets it.
    World::instantiate(Template::fromText("wall", "layer: Ground\nposition: [0, 2, 2]\nBoxCollider.size: [9, 6, 1]"));
    const Ref<Animator> figure = digger->getBelow<Animator>();
    const auto expect = [&](bool leans, float speed) {
        EXPECT_EQ(figure->getBool("IsLeaning"), leans);
        EXPECT_NEAR(figure->getFloat("Speed"), speed, 0.1f);
    };
    Input::feedKey(Key::W, true);
    run(0.2);
    expect(false, 0.9f);
    run(1.5);
    // The wall has stopped him, yet Speed stays at 1: it follows what he is told to do and not how
    // far he gets, or else the figure would stand idle while pushing.
    expect(true, 1);
    Input::releaseAll();
    run(0.6);
    expect(false, 0);
}

// Whoever has no screen to touch steers with keys.
TEST_F(DiggerTest, KeysAloneSteerToo) {
    Ref<SceneObject> who = World::instantiate(Template::fromText("who", "DefaultDiggerInputProvider.digKey: E"));
    auto keys = who->get<IDiggerInputProvider>();
    Input::feedKey(Key::W, true), Input::feedKey(Key::E, true), Input::feedKey(Key::Space, true);
    // A press lasts for a single frame and a hold for as long as the key is down, so each run here
    // is exactly one frame.
    run(1 / 60.0);
    EXPECT_EQ(keys->GetMovementInput(), vec2(0, 1));
    EXPECT_TRUE(keys->DigPressed() && keys->FlyPressed());
    run(1 / 60.0);
    EXPECT_FALSE(keys->DigPressed());
    EXPECT_TRUE(keys->FlyHeld());
    Input::releaseAll();
}

TEST_F(DiggerTest, ReturnsToTheSurfaceAtRest) {
    auto home = digger->get<Management::ReturnToSurfaceController>();
    home->SetSurfacePoint(vec3(5, 0, 5));
    digger->setPosition({0, 300, 0});
    // He needs the long fall to gather speed, which the return has to wipe out; otherwise he would
    // arrive and shoot on into the ground.
    run(3);
    EXPECT_TRUE(digger->get<DiggerCharacterMotor>()->IsFastFalling());
    home->ReturnToSurface();
    // He is set down half a metre above the point, at the height where SetUp places him.
    EXPECT_NEAR(glm::distance(digger->position(), vec3(5, 0.5f, 5)), 0, 0.05f);
    EXPECT_EQ(digger->get<DiggerCharacterMotor>()->Velocity(), vec3(0));
    EXPECT_TRUE(home->IsAtSurface());
    digger->setPosition({5, 2.01f, 5});
    EXPECT_FALSE(home->IsAtSurface());

    // The origin stands for no point at all, so the return leaves him exactly where he is.
    home->SetSurfacePoint(vec3(0)); // none
    home->ReturnToSurface();
    EXPECT_EQ(digger->position(), vec3(5, 2.01f, 5));
    home->ResetSurfacePoint();
    home->ReturnToSurface();
    EXPECT_NEAR(digger->position().x, 0, 0.01f);
    vec3 told;
    home->OnSurfacePointChanged.add([&](vec3 place) { told = place; });
    home->SetDefaultSurfacePoint(yard->find("Shop"));
    EXPECT_EQ(told, vec3(10, 2, 0));
    // A null object must leave the last point in place.
    home->SetSurfacePoint(Ref<SceneObject>());
    EXPECT_EQ(home->SurfacePoint(), told);
    EXPECT_EQ(log.errors(), "");
}

TEST_F(DiggerTest, OneWayDownIsPaidOnce) {
    auto ground = yard->getBelow<TerrainRuntime>();
    const uint64_t whole = ground->field().hash();
    auto coins = [] { return Game::DataCurrency::Get(CurrencyType::Coin).value(); };
    // The trigger box reaches from y = -39.5 to -36.5. The hole gives him room to stand inside it.
    auto reachBottom = [&] {
        ground->modify({.position = {0, -38, 0}, .size = 2});
        digger->setPosition({0, -38, 0});
        run(0.1);
    };
    const double before = coins();
    reachBottom();
    // He is back on top within 0.1 s, while the ground is still open; it is whole again only after
    // another second. The hash covers this without comparing the field piece by piece.
    EXPECT_GT(digger->position().y, 0);
    EXPECT_NE(ground->field().hash(), whole);
    run(1);
    EXPECT_EQ(ground->field().hash(), whole);
    reachBottom();
    // He has been at the bottom twice, but only 1000 coins have come in all.
    EXPECT_EQ(coins(), before + 1000);
    run(1); // ready again
    // Puts him outside the trigger box first, so that the next arrival is a new entry and is paid
    // again.
    digger->setPosition({0, 5, 0});
    run(0.1);
    reachBottom();
    EXPECT_EQ(coins(), before + 2000);
}

TEST_F(DiggerTest, TouchesWhatCares) {
    // This is inside the shop's box, x from 8 to 12, whose detector switches on the sign that
    // starts inactive.
    digger->setPosition({10, 0.5f, 0});
    run(0.1);
    EXPECT_TRUE(yard->find("Sign")->active());
}

TEST_F(DiggerTest, OnlyShortTapsThatStayWhereTheyAreDig) {
    auto taps = yard->getBelow<DigClickHandler>();
    int presses = 0, digs = 0;
    taps->pressAction.add([&] { presses++; });
    taps->AddDigAction([&] { digs++; });

    // A phone that takes half a second for a frame hears of the finger, and then of its end.
    Pointers::send(&taps->object(), Pointers::Kind::Down, {.pointer = 1});
    // Half a second is longer than the 0.33 s that fails below, but here it passes in one frame,
    // and the tap must still count.
    Frame::run(0.5);
    Pointers::send(&taps->object(), Pointers::Kind::Up, {.pointer = 1});
    EXPECT_EQ(digs, 1);

    struct Case {
        double seconds;
        float pixels;
        int pointer;
        bool cancelled;
        int digs;
    };
    // The cases sit close to the limits: 0.28 s digs and 0.33 s doesn't, 49 pixels dig and 51
    // don't. The stray second finger comes last, as the first one is still down when that case
    // ends.
    for (const Case& c : {Case{0.28, 49, 1, false, 1}, Case{0.33, 0, 1, false, 0}, Case{0.1, 51, 1, false, 0},
                          Case{0.1, 0, 1, true, 0}, Case{0.1, 0, 2, false, 0}}) {
        presses = digs = 0;
        Pointers::send(&taps->object(), Pointers::Kind::Down, {.pointer = 1});
        EXPECT_EQ(presses, 1); // it answers before it knows
        run(c.seconds);
        Pointers::send(&taps->object(), Pointers::Kind::Up,
                       {.pointer = c.pointer, .position = {c.pixels, 0}, .cancelled = c.cancelled});
        EXPECT_EQ(digs, c.digs) << c.seconds << " s, " << c.pixels << " pixels, finger " << c.pointer;
    }
}

// The ground is gone at home, too: there it would fall in again and again.
TEST_F(DiggerTest, AFelledGiantLeapsHomeOnceAndRests) {
    // Six holes, from y = 0 down to -10, make a shaft under the place where the giant is set.
    for (float y = 0; y > -12; y -= 2) yard->getBelow<TerrainRuntime>()->modify({.position = {12, y, 12}, .size = 4});
    Ref<SceneObject> giant = World::instantiate(Template::fromText("giant", R"(
        position: [12, 0, 12]
        GiantThing: { radius: 2, spares: Player }, RigidBody.mass: 900, SphereCollider: { center: [0, 2, 0], radius: 2 })"));
    int leaps = 0;
    for (int i = 0; i < 200; i++) {
        const float before = giant->position().y;
        run(0.1);
        // Counts a leap whenever he was below -1 and is at -1 or higher a tenth of a second later.
        // Twenty seconds leave time for a second one, which must not come.
        leaps += before < -1 && giant->position().y >= -1;
    }
    EXPECT_EQ(leaps, 1);
    EXPECT_LT(giant->position().y, -4);
}

// Whoever digs under a giant carrot isn't buried by it, and it goes back when the ground does.
TEST_F(DiggerTest, GiantThingsLieOnNobody) {
    Ref<SceneObject> carrot = World::instantiate(Template::fromText("carrot", R"(
        position: [4, 0.1, 0]
        GiantThing: { radius: 2, spares: Player }, RigidBody.mass: 900, SphereCollider: { center: [0, 2, 0], radius: 2 })"));
    Ref<TerrainRuntime> ground = yard->getBelow<TerrainRuntime>();
    // Opens a shaft right below the carrot, which would fall onto the digger if its hold depended
    // on the ground alone.
    for (float deep : {0.f, 2.f, 4.f, 6.f}) ground->modify({.position = {4, -deep, 0}, .size = 3.2f});
    digger->setPosition({4, -8, 0});
    run(6);
    EXPECT_GT(carrot->position().y, -0.5f);
    // The way up leads through the carrot's place, so it must let him pass as well.
    Pointers::send(&yard->getBelow<UI::FlyButton>()->object(), Pointers::Kind::Down, {.pointer = 1});
    run(2);
    EXPECT_GT(digger->position().y, 0);
    // With the ground filled in again, the carrot must settle back where it stood, within 0.3 m.
    ground->modify({.action = TerrainAction::Reset, .size = 60});
    run(1);
    EXPECT_LT(glm::distance(carrot->position(), vec3(4, 0, 0)), 0.3f);
    EXPECT_EQ(log.errors(), "");
}
