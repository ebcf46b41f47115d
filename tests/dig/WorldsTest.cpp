/*
 * Checks how worlds are unlocked, paid for, offered and switched to, for digging as well as for
 * blasting. Each of the two has its own factory of worlds, and the selected minigame decides which
 * one the game turns to. What the player has reached and where he is stands apart from them, in
 * DataDigMode_World. Tests that open windows need a canvas with a place for popups first, and must
 * let time run before they look at the window or answer it.
 */
#include "engine/ui/elements/Button.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/worlds/DigMode_World_Selection.h"
#include "game/dig/worlds/PopupSelectWorldInHome.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/hub/shared/DataMaster.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using DiggerMode::DataDigMode_World;
using Game::DataCurrency;
using enum MinigameType;

using WorldsTest = HubTest;

TEST_F(WorldsTest, WorldsAreUnlockedOneByOne) {
    int raised = 0;
    auto token = StaticBus<Event_DigMode_World_Best>::Subscribe([&] { raised++; });
    EXPECT_TRUE(Factory_DigMode_World::GetCurrent()->IsUnlocked()); // the first one is free
    EXPECT_FALSE(Factory_DigMode_World::Get(3)->IsUnlocked());
    // World 3 comes first on purpose: it raises the best world to 3 and sends the event. World 2
    // lies below that and so counts as unlocked already; its own Unlock() neither lowers the best
    // world nor sends the event again.
    Factory_DigMode_World::Get(3)->Unlock();
    Factory_DigMode_World::Get(2)->Unlock();
    EXPECT_TRUE(Factory_DigMode_World::Get(2)->IsUnlocked());
    EXPECT_EQ(DataDigMode_World::BestWorld().value(), 3);
    EXPECT_EQ(raised, 1);
    EXPECT_EQ(Factory_DigMode_World::Get(9), nullptr);
    StaticBus<Event_DigMode_World_Best>::Unsubscribe(token);
}

TEST_F(WorldsTest, EachGroundHasItsName) {
    struct Case {
        float depth;
        const char* name;
    };
    // The depths lie where a lookup may slip: above the surface, on both sides of a border, and
    // far down. At 32 the next ground has already begun.
    for (const Case& c :
         {Case{-3, "Warm Sand"}, Case{31, "Paprika Sand"}, Case{32, "Temple Stone"}, Case{500, "Magma Soup"}})
        EXPECT_EQ(Factory_DigMode_World::Get(2)->GroundName(c.depth), c.name) << c.depth;
    // A world without any grounds has an empty name for them.
    EXPECT_EQ(DigMode_World_Config().GroundName(5), "");
}

static void giveScreen() {
    World::instantiate(Template::fromText("screen", R"(
        Canvas: {}
        /Popups: { Rect: { anchor: Fill, size: 0 }, PopupRootSetter: {} }
    )"));
}

TEST_F(WorldsTest, BombersChooseAmongTheirOwnWorlds) {
    giveScreen();
    Game::DataMinigame::Type().setValue(Dremlock);
    Ref<WorldSelection> choice = BombMode::Factory_BombMode_World::GetSelection();
    // Ends the test here if there is no window, since the lines below reach into it.
    ASSERT_TRUE(choice);
    run(0.1);
    EXPECT_EQ(choice->object().getAllBelow<WorldCard>().size(), BombMode::Factory_BombMode_World::Configs().size());
}

TEST_F(WorldsTest, WorldsCostCupsOrAVideo) {
    giveScreen();
    // Lets a video's reward be given without a video, so that a yes is enough.
    Game::DataMaster::adsRewardSkip().setValue(true);
    CValue<double>& cups = DataCurrency::Get(CurrencyType::Cup);
    Factory_DigMode_World::CreateHomeSelection();
    run(1);
    Ref<SceneObject> worlds = World::find<GameModule::PopupSelectWorldInHome>()->object().find("Worlds/Cards");
    // Calls the button's handlers directly, so it doesn't matter where the card is on the screen.
    auto unlock = [&](const std::string& world) { worlds->find(world + "/Locked/Unlock")->get<Button>()->_onClick(); };

    // Exactly the price: it must be enough, and nothing is left over.
    cups.setValue(Factory_DigMode_World::Get(2)->CostConverted());
    unlock("dig_2");
    EXPECT_TRUE(Factory_DigMode_World::Get(2)->IsUnlocked());
    EXPECT_EQ(cups.value(), 0);
    EXPECT_FALSE(worlds->find("dig_2/Locked")->active());

    // One cup short. Instead of buying the world, the button now brings up a question.
    cups.setValue(Factory_DigMode_World::Get(3)->CostConverted() - 1);
    unlock("dig_3");
    auto confirm = [] { World::find<UIPopupConfirm>()->object().find("Yes")->get<Button>()->_onClick(); };
    confirm(); // while the question is still opening and can't close
    EXPECT_FALSE(Factory_DigMode_World::Get(3)->IsUnlocked());
    // Once the question has finished opening, the same answer counts.
    run(1);
    confirm();
    EXPECT_TRUE(Factory_DigMode_World::Get(3)->IsUnlocked());
    run(1);
    EXPECT_FALSE(World::find<UIPopupConfirm>());
    // The question is gone, and only the window with the worlds is left.
    EXPECT_EQ(PopupManager::Count(), 1);

    CDataBlockHelper::eventDelete(); // another player, whose list of worlds goes before the answer
    // The flag went with the data that was just dropped, so it has to be set anew.
    Game::DataMaster::adsRewardSkip().setValue(true);
    unlock("dig_3");
    run(1);
    // The window that led to the question is destroyed while the question is open. The answer must
    // still unlock the world, so it can't rely on the cards or their window.
    World::destroy(&World::find<GameModule::PopupSelectWorldInHome>()->object());
    run(0.1);
    confirm();
    EXPECT_TRUE(Factory_DigMode_World::Get(3)->IsUnlocked());
    run(1);
    EXPECT_EQ(PopupManager::Count(), 0);
}

TEST_F(WorldsTest, BombsFallOnTheGroundOfTheirWorld) {
    Ref<DigMode_World_Config> world = BombMode::Factory_BombMode_World::GetCurrent();
    // Somewhere else than the world switched to, so that Switch() has something to change.
    DataDigMode_World::WorldIndex().setValue(3);
    Logged log; // there is no loader
    world->Switch();
    EXPECT_EQ(DataDigMode_World::WorldIndex().value(), 1);
    EXPECT_TRUE(world->IsSelected());
    // CurrentWorld() goes by the selected minigame, so this has to come before it is asked.
    Game::DataMinigame::Type().setValue(Dremlock);
    EXPECT_EQ(DigMode_Static::CurrentWorld(), world);
    EXPECT_EQ(DigMode_Static::MapCoinMultiplier.value(), world->coinMultiplier);
}

TEST_F(WorldsTest, APadOffersTheWorldsOfTheMinigame) {
    World::instantiate(Template::fromText("screen", R"(
        Canvas: {}
        /Popups: { Rect: { anchor: Fill, size: 0 }, PopupRootSetter: {} }
        /Pad.DigMode_Teleport: {}
    )"));
    Ref<DigMode_Teleport> pad = World::find<DigMode_Teleport>();
    auto offered = [&](MinigameType minigame) {
        Game::DataMinigame::Type().setValue(minigame);
        pad->Open();
        // A second Open() must not put another window over the first; the count below stays 1.
        pad->Open();
        run(0.5);
        EXPECT_EQ(PopupManager::Count(), 1);
        // Collected before Close(), while the window and its cards are still there.
        std::vector<Ref<DigMode_World_Selection_Item>> cards =
            DigMode_Static::WorldSelection->object().getAllBelow<DigMode_World_Selection_Item>();
        pad->Close();
        run(0.5);
        return cards.size();
    };
    EXPECT_EQ(offered(Cavrosk), Factory_DigMode_World::Configs().size());
    EXPECT_EQ(offered(Dremlock), BombMode::Factory_BombMode_World::Configs().size());
    Logged log; // rockets have none
    // A window opens here too, as offered() expects, but it has no cards and an error is logged.
    EXPECT_EQ(offered(Olvestra), 0u);
    EXPECT_NE(log.errors(), "");
}

TEST_F(WorldsTest, AnUnknownWorldInTheSaveBecomesTheFirst) {
    // No world has this index. Switching must fall back to world 1 and also write that down, so
    // that the bad index is gone from the data.
    DataDigMode_World::WorldIndex().setValue(99);
    Logged log; // there is no loader
    Factory_DigMode_World::Switch();
    EXPECT_EQ(DataDigMode_World::WorldIndex().value(), 1);
}
