/*
 * Tests what surrounds the digging: automatic digs, the control panel, the race bar, the ground
 * shown for each depth, depth markers and sounds. Much of it hangs on DepthTracker, which turns a
 * position into a depth below its start; the tests move the digger or call UpdateDepth and look at
 * what the others make of it. Where timing matters, they let a known time pass and check just
 * before and after something is due.
 */
#include "engine/audio/AudioSource.h"
#include "engine/ui/pointer/Pointers.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/impact/Squash.h"
#include "game/dig/player/AutoDigController.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/DiggerPlayerMovement.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/DepthBasedTextureController.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "game/dig/player/hud/DepthDisplayUI.h"
#include "game/dig/player/hud/DepthMarkerUI.h"
#include "game/dig/player/hud/DiggerDepthManager.h"
#include "game/dig/player/hud/DiggerUIManager.h"
#include "game/hub/race/CharacterMarkerUI.h"
#include "tests/dig/DiggerTest.h"

using namespace DiggerMode::Character;
using namespace DiggerMode::Character::Movement;

TEST_F(DiggerTest, DigsByItselfAfterEachRest) {
    auto automatic = digger->get<Management::AutoDigController>();
    auto gate = digger->get<DigControllerCooldownIntegration>();
    gate->SetDigDuration(1);
    // Without scaling by depth the rest stays at 1 second as the hole gets deeper, so the times
    // below can be added up.
    digger->get<DepthTracker>()->SetDepthScalingEnabled(false);
    int switched = 0;
    automatic->OnAutoDigStateChanged.add([&](bool) { switched++; });
    tap();
    run(0.6);
    // Enabled twice on purpose: the state changes once, and with the disabling further down two
    // changes are heard in all.
    automatic->EnableAutoDig(), automatic->EnableAutoDig();
    run(0.8);
    EXPECT_EQ(holes, 1); // it rests
    // A round takes up to 1.7 seconds, 1 of rest and 0.7 for the dig. The first automatic hole is
    // due within the 0.7, and three rounds follow: 1 + 1 + 3 = 5.
    run(0.7 + 3 * 1.7);
    EXPECT_EQ(holes, 5);
    while (gate->IsDigging()) run(0.02);
    automatic->DisableAutoDig(); // in the moment before the next one
    run(2);
    EXPECT_EQ(holes, 5);
    EXPECT_EQ(switched, 2);

    automatic->EnableAutoDig();
    EXPECT_TRUE(automatic->IsAutoDigActive());
    // This halts the automatic digs without switching them off: nothing happens for 2 seconds,
    // until a tap sets them going again.
    automatic->StopCurrentAutoDig();
    run(2);
    EXPECT_EQ(holes, 5);
    tap(); // and it goes on after his rest
    // Time for the tap's own hole, 0.6, then a rest of 1 and the next dig, 0.7, which makes holes
    // 6 and 7.
    run(0.6 + 1 + 0.7);
    EXPECT_EQ(holes, 7);
    while (gate->IsDigging()) run(0.02);
    // Unlike StopCurrentAutoDig, going home switches it off, so it has to be enabled anew below.
    digger->get<Management::ReturnToSurfaceController>()->ReturnToSurface();
    EXPECT_FALSE(automatic->IsAutoDigEnabled());

    int swings = 0;
    pickaxe->OnDigAnimationStart.add([&] { swings++; });
    automatic->EnableAutoDig();
    // He is put back up before each of the 50 short runs, or he would fall to the ground. In these
    // 5 seconds he swings 4 times, and the holes stay at 7.
    for (int i = 0; i < 50; i++) digger->setPosition({0, 100, 0}), run(0.1); // where there is nothing to dig
    EXPECT_EQ(swings, 4);
    EXPECT_EQ(holes, 7);
}

TEST_F(DiggerTest, ThePanelComesWhenItIsOfUse) {
    auto depth = digger->get<DepthTracker>();
    auto panel = yard->getBelow<UI::DiggerUIManager>()->object().find("Panel");
    // Puts him so many metres below the tracker's start and runs one frame, enough for the panel
    // to react but not to finish its fade.
    auto go = [&](float metres) { digger->setPosition({0, depth->StartDepth() - metres, 0}), run(1 / 60.0); };
    // With the motor on he would fall from the depth just set.
    digger->get<DiggerCharacterMotor>()->setEnabled(false);
    go(1.4f);
    EXPECT_FALSE(panel->active());
    go(1.6f);
    EXPECT_TRUE(panel->active());
    EXPECT_LT(panel->get<CanvasGroup>()->alpha(), 0.5f);
    run(0.4);
    EXPECT_EQ(panel->get<CanvasGroup>()->alpha(), 1);
    go(0);
    run(0.15);
    // Auto dig needs the panel in the middle of its fade. It must be whole at once, without
    // another frame, and then stay although he is at the surface.
    digger->get<Management::AutoDigController>()->EnableAutoDig(); // while the panel goes away
    EXPECT_EQ(panel->get<CanvasGroup>()->alpha(), 1);
    EXPECT_EQ(panel->localScale(), vec3(1));
    run(1);
    EXPECT_TRUE(panel->active());
    digger->get<Management::AutoDigController>()->DisableAutoDig();
    run(0.4);
    EXPECT_FALSE(panel->active());
}

TEST_F(DiggerTest, EverybodyStandsOnTheRaceBarAsDeepAsTheyAre) {
    auto bar = yard->getBelow<UI::DepthDisplayUI>();
    auto racers = bar->find("Racers");
    auto bot = World::instantiate(Template::fromText("bot", "DepthTracker: {}"), yard);
    // The same bot twice gives one marker, and yard gives none.
    bar->AddCharacter(bot, false), bar->AddCharacter(bot, false), bar->AddCharacter(yard, false);
    run(1 / 60.0);
    ASSERT_EQ(racers->childCount(), 2u); // the other is the player, on top
    auto marker = racers->child(0)->get<Rect>();
    const float half = racers->get<Rect>()->size().y / 2;
    struct Case {
        float depth, place;
    };
    // The place is 1 - depth / 20, kept between -1 and 1, times half the bar: 10 gives 0.5, 20 the
    // middle, and -3 and 60 stop at the ends.
    for (const Case& c : {Case{-3, 1}, Case{10, 0.5f}, Case{20, 0}, Case{60, -1}}) { // in ground of 40 m
        bot->get<DepthTracker>()->UpdateDepth({0, -c.depth, 0});
        EXPECT_NEAR(marker->anchoredPosition().y, c.place * half, 0.1f) << c.depth;
    }
    // The second removal changes nothing, and a depth reported afterwards must not reach the
    // marker that has gone.
    bar->RemoveCharacter(bot), bar->RemoveCharacter(bot);
    bot->get<DepthTracker>()->UpdateDepth({0, -5, 0});
    EXPECT_EQ(racers->childCount(), 1u);
    bar->AddBot(bot);
    // Naming the player again, or nobody, doesn't add a marker, so bot and player make 2.
    bar->SetReferencesToPlayer(digger), bar->SetReferencesToPlayer(nullptr);
    run(1 / 60.0);
    EXPECT_EQ(racers->childCount(), 2u);
    EXPECT_EQ(log.errors(), "");
}

TEST_F(DiggerTest, DeeperHolesShowOtherGround) {
    auto painter = digger->get<UI::DepthBasedTextureController>();
    auto depth = digger->get<DepthTracker>();
    struct Case {
        float depth;
        int ground;
    };
    // The ground changes every 100 m, and its index is kept between 0 and 6: 650 gives 6, 5000
    // would give 50 and stays at 6, and -3 gives 0.
    for (const Case& c : {Case{99.9f, 0}, Case{100, 1}, Case{650, 6}, Case{5000, 6}, Case{-3, 0}}) {
        depth->UpdateDepth({0, depth->StartDepth() - c.depth, 0});
        EXPECT_EQ(painter->GetCurrentTextureIndex(), c.ground) << c.depth;
    }
    EXPECT_EQ(painter->GetDepthRangeForTexture(0), "0m - 100m");
    // Index 6 is the last ground, so its range has no lower end, and 7 is already invalid.
    EXPECT_EQ(painter->GetDepthRangeForTexture(6), "600m - ∞");
    EXPECT_EQ(painter->GetDepthRangeForTexture(7), "Invalid texture index");
}

// A player without a depth tracker gets one, with the settings of his scene.
TEST_F(DiggerTest, AManagerGivesTheSceneItsDepth) {
    auto manager = World::instantiate(Template::fromText("manager", "DiggerDepthManager.depthMultiplier: 2"), yard)
                       ->get<Management::DiggerDepthManager>();
    run(0.1);
    manager->SetDepthInterval(10);
    // With an interval of 10, a depth of 25 is level 2, the fraction dropped. The manager's
    // multiplier of 2 would have made the depth 50.
    digger->get<DepthTracker>()->UpdateDepth({0, digger->get<DepthTracker>()->StartDepth() - 25, 0});
    EXPECT_EQ(manager->GetCurrentDepth(), 25) << "his own tracker stays as it is";
    EXPECT_EQ(manager->GetCurrentDepthLevel(), 2);
    digger->get<Management::ReturnToSurfaceController>()->ReturnToSurface();
    EXPECT_EQ(manager->GetMaxDepth(), 0);
    World::destroy(digger);
    run(0.1);
    EXPECT_EQ(manager->GetDepthScalingInfo(), "No depth tracker found");
    Ref<SceneObject> other = World::instantiate(Template::fromText("other", "tag: Player, position: [0, 5, 0]"));
    manager->SetPlayerReference(other);
    // The new tracker has to take its start while he is still at height 5. He then goes down by 6,
    // which the multiplier of 2 turns into 12.
    run(0.1);
    other->setPosition({0, -1, 0});
    run(0.1);
    EXPECT_EQ(manager->GetCurrentDepth(), 12);
}

TEST_F(DiggerTest, AMarkerTellsSomebodysDepth) {
    auto marker = World::instantiate(Template::fromText("marker", R"(
        DepthMarkerUI: { markerIcon: /Icon, depthText: /Text, playerIndicator: /You }
        /Icon.Image: {}, /Text.Text: {}, /You: {})"),
                                     yard);
    auto depth = marker->get<UI::DepthMarkerUI>();
    EXPECT_FALSE(marker->find("You")->active());
    depth->UpdateDepthText(12.4f, "{0:0}m");
    EXPECT_EQ(marker->getBelow<Text>()->text(), "12m");
    // The player's marker has a colour of its own, which SetMarkerColor must no longer change.
    depth->SetIsPlayer(true);
    const Color yellow = marker->getBelow<Image>()->color();
    depth->SetMarkerColor(Color());
    EXPECT_EQ(marker->getBelow<Image>()->color(), yellow);
    EXPECT_TRUE(marker->find("You")->active());
}

TEST_F(DiggerTest, TapsAreSeenAndHeardAtOnceAlsoWhileItRests) {
    // The AudioManager has to be there before the first tap, because sounds are counted below.
    SceneObject::create("AudioManager")->add<AudioManager>();
    tap();
    run(2);
    // The dig must still be resting while its squash has ended, or the squash seen below could be
    // left over from the first tap.
    ASSERT_TRUE(digger->get<DigControllerCooldownIntegration>()->IsDigging());
    Ref<Squash> body = digger->find("Figure")->get<Squash>();
    ASSERT_FALSE(body->enabled()); // the dig has passed
    const size_t before = World::findAll<AudioScript>().size();
    // No time is run after the press, so squash and sound have to start within this call.
    Pointers::send(&yard->getBelow<DigClickHandler>()->object(), Pointers::Kind::Down, {});
    EXPECT_TRUE(body->enabled());
    EXPECT_EQ(World::findAll<AudioScript>().size(), before + 1);
}

TEST_F(DiggerTest, JetpackAndWindAreHeardAsLongAsTheyLast) {
    SceneObject::create("AudioManager")->add<AudioManager>();
    // Names the looping clips that play now, each followed by a space. An exact match thus also
    // shows that no other loop sounds beside it.
    auto loops = [] {
        std::string playing;
        for (const auto& source : World::findAll<AudioSource>())
            if (source->loop && source->isPlaying()) playing += source->clip->name() + " ";
        return playing;
    };
    auto jetpack = digger->get<FlyController>();
    digger->get<DiggerPlayerMovement>()->setEnabled(false);
    // A fall from 60 lasts long enough for the wind to begin, between 0.2 and 0.5 seconds, to give
    // way to the jetpack and to come back.
    digger->setPosition({0, 60, 0});
    run(0.2);
    EXPECT_EQ(loops(), "");
    run(0.3);
    EXPECT_EQ(loops(), "sounds/wind ");
    jetpack->StartFlying();
    run(0.5);
    EXPECT_EQ(loops(), "sounds/jetpack ");
    jetpack->StopFlying();
    run(0.8);
    EXPECT_EQ(loops(), "sounds/wind ");
    run(4);
    EXPECT_TRUE(digger->get<DiggerCharacterMotor>()->IsGrounded());
    EXPECT_EQ(loops(), "");
    jetpack->StartFlying();
    run(0.1);
    // He is switched off in mid-flight without StopFlying, so the loop has to end with him, and at
    // once.
    digger->setActive(false);
    EXPECT_EQ(loops(), "");
}
