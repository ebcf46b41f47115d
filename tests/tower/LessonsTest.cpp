/*
 * Checks the saved progress of the lessons, the camera that goes to look at something and returns,
 * and the hint that ten cups give. Progress and remote settings are reached statically, which is
 * why the cup flag is reset before use and the remote switch is put back after it. A restart is
 * played by saving and dropping the loaded blocks. The other two tests build small scenes from
 * text and let time pass with run().
 */
#include "engine/scene/Template.h"
#include "game/character/camera/CameraTutorial.h"
#include "game/dig/player/DiggerPlayerMovement.h"
#include "game/dig/scene/CVK_Character.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/lessons/DataTutorial.h"
#include "tests/hub/HubTest.h"

using Game::DataTutorial;

struct LessonsTest : HubTest {
    static void restart() {
        // Saving must come first: eventDelete drops what is loaded, and the next access reads the
        // save.
        DataTutorial::Save();
        CDataBlockHelper::eventDelete();
    }
};

TEST_F(LessonsTest, ARestartGoesOnFromTheSameStep) {
    EXPECT_TRUE(DataTutorial::IsType(Tutorial_Type::Climb));
    EXPECT_FALSE(DataTutorial::IsConditionAllowed(Tutorial_Type::HatchSecondTimes));
    DataTutorial::Next();
    DataTutorial::NextPhase(Tutorial_Type::Wing);
    DataTutorial::NextPhase(Tutorial_Type::BagFull);
    restart();
    EXPECT_TRUE(DataTutorial::IsType(Tutorial_Type::Wing));
    EXPECT_FALSE(DataTutorial::IsConditionAllowed(Tutorial_Type::Climb));
    // Phases count from 1. One NextPhase brought both lessons to 2; after the restart Wing still
    // has 2, while BagFull is back at 1.
    EXPECT_EQ(DataTutorial::Phase(Tutorial_Type::Wing).value(), 2);
    EXPECT_EQ(DataTutorial::Phase(Tutorial_Type::BagFull).value(), 1) << "this one begins anew";
    DataTutorial::Next();
    DataTutorial::Next();
    EXPECT_TRUE(DataTutorial::IsConditionAllowed(Tutorial_Type::HatchSecondTimes));
    RemoteConfig::CONFIG().TutorialRemoteConfig.HatchSecondTimes = false;
    EXPECT_FALSE(DataTutorial::IsConditionAllowed(Tutorial_Type::HatchSecondTimes));
    RemoteConfig::CONFIG().TutorialRemoteConfig.HatchSecondTimes = true;
}

TEST_F(LessonsTest, TheEyeGoesToSeeAndComesBack) {
    const Ref<SceneObject> object = World::instantiate(Template::fromText(
        "guide", "CameraTutorial: { camera: /Eye, objDeactiveWhenPlay: /Buttons }\n/Eye: {}\n/Buttons: {}"));
    const Ref<SceneObject> eye = object->find("Eye"), buttons = object->find("Buttons");
    object->get<CameraTutorial>()->Play({0, 5, 0}, {0, 90, 0});
    // After 2.5 s the eye is still at its goal; 4.5 s after the start it is back and the buttons
    // show again.
    run(2.5);
    EXPECT_NEAR(eye->position().y, 5, 0.01);
    EXPECT_FALSE(buttons->activeSelf());
    run(2);
    EXPECT_NEAR(eye->position().y, 0, 0.01);
    EXPECT_TRUE(buttons->activeSelf());
}

TEST_F(LessonsTest, TenCupsLeadToAnyPadAndWhereThereIsNoneToNothing) {
    // The round without a pad has to come first, for the pad of the second round isn't destroyed
    // at the end.
    for (const bool hasPad : {false, true}) {
        DataTutorial::HasShown10CupTutorial().setValue(false);
        Game::DataMinigame::Type().setValue(MinigameType::Cavrosk);
        CValue<double>& cups = Game::DataCurrency::Get(CurrencyType::Cup);
        cups.setValue(0);
        Ref<SceneObject> digger = World::instantiate(Template::fromText("digger", "CVK_Character: {}"));
        DigMode_Static::SetPlayer(digger->get<CVK_Character>());
        Ref<SceneObject> place = World::instantiate(Template::fromText("place", R"(
            DigMode_GameManager: {}
            /Lesson: { Tutorial_10Cup: {} }
        )"));
        if (hasPad) World::instantiate(Template::fromText("pad", "DigMode_Teleport: {}, position: [9, 0, 0]"));
        // Nine cups are one too few; the change to ten sets the flag even where no pad gives the
        // arrow a target.
        cups.setValue(9);
        EXPECT_FALSE(DataTutorial::HasShown10CupTutorial().value());
        cups.setValue(10);
        EXPECT_TRUE(DataTutorial::HasShown10CupTutorial().value());
        EXPECT_EQ(Tutorial_Arrow_Manager::IsPointing(), hasPad);
        World::destroy(place);
        World::destroy(digger);
        run(0.1);
    }
}
