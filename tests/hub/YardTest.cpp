#include <cmath>

#include "engine/base/Clock.h"
#include "engine/services/Services.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/connection/Internet_View.h"
#include "game/hub/egg/Egg.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/overlay/UI_Overlay.h"
#include "game/hub/pets/PetData.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/hub/selection/PopupSelectWorldInHome.h"
#include "game/hub/settings/DataMaster.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/worlds/DigMode_World_Config.h"
#include "game/hub/yard/GameManager.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using DiggerMode::DataDigMode_World;
using Game::DataCurrency;
using Game::DataMinigame;
using enum MinigameType;

using YardTest = HubTest;

TEST_F(YardTest, WalletsHoldWholeNumbers) {
    SceneObject::create("Manager")->add<GameManager>();
    CValue<double>& coins = DataCurrency::Get(CurrencyType::Coin);
    for (auto [given, kept] : {std::pair{12.4, 12.0}, {12.5, 13.0}, {-2.5, -3.0}, {12.00005, 12.00005}}) {
        coins.setValue(given);
        EXPECT_EQ(coins.value(), kept);
    }
}

TEST_F(YardTest, EnteringAMinigameMakesItsWalletTheCurrentOne) {
    SceneObject::create("Manager")->add<GameManager>();
    StaticBus<Event_Minigame_Enter>::Post({Olvestra});
    EXPECT_EQ(DataMinigame::Type().value(), Olvestra);
}

TEST_F(YardTest, WorldsAreUnlockedOneByOne) {
    int raised = 0;
    auto token = DigMode_World_Config::eventBestWorldRaised.add([&] { raised++; });
    EXPECT_TRUE(Factory_DigMode_World::GetCurrent()->IsUnlocked()); // the first one is free
    EXPECT_FALSE(Factory_DigMode_World::Get(3)->IsUnlocked());
    Factory_DigMode_World::Get(3)->Unlock();
    Factory_DigMode_World::Get(2)->Unlock();
    EXPECT_TRUE(Factory_DigMode_World::Get(2)->IsUnlocked());
    EXPECT_EQ(DataDigMode_World::BestWorld().value(), 3);
    EXPECT_EQ(raised, 1);
    EXPECT_EQ(Factory_DigMode_World::Get(9), nullptr);
    DigMode_World_Config::eventBestWorldRaised.remove(token);
}

TEST_F(YardTest, WorldsCostCupsOrAVideo) {
    World::instantiate(Template::fromText("screen", R"(
        Canvas: {}
        /Popups: { Rect: { anchor: Fill, size: 0 }, PopupRootSetter: {} }
    )"));
    Game::DataMaster::adsRewardSkip().setValue(true);
    CValue<double>& cups = DataCurrency::Get(CurrencyType::Cup);
    Factory_DigMode_World::CreateHomeSelection();
    run(1);
    Ref<SceneObject> worlds = World::find<GameModule::PopupSelectWorldInHome>()->object().find("Worlds");
    auto unlock = [&](const std::string& world) { worlds->find(world + "/Locked/Unlock")->get<Button>()->_onClick(); };

    cups.setValue(Factory_DigMode_World::Get(2)->CostConverted());
    unlock("Desert");
    EXPECT_TRUE(Factory_DigMode_World::Get(2)->IsUnlocked());
    EXPECT_EQ(cups.value(), 0);
    EXPECT_FALSE(worlds->find("Desert/Locked")->active());

    cups.setValue(Factory_DigMode_World::Get(3)->CostConverted() - 1);
    unlock("Candy");
    auto confirm = [] { World::find<UIPopupConfirm>()->object().find("Yes")->get<Button>()->_onClick(); };
    confirm(); // while the question is still opening and can't close
    EXPECT_FALSE(Factory_DigMode_World::Get(3)->IsUnlocked());
    run(1);
    confirm();
    EXPECT_TRUE(Factory_DigMode_World::Get(3)->IsUnlocked());
    run(1);
    EXPECT_FALSE(World::find<UIPopupConfirm>());
    EXPECT_EQ(PopupManager::Count(), 1);
}

TEST_F(YardTest, BombsFallOnTheGroundOfTheirWorld) {
    Content::provide("scenes/bomb_1", "");
    Ref<DigMode_World_Config> world = BombMode::Factory_BombMode_World::GetCurrent();
    DataDigMode_World::WorldIndex().setValue(3);
    Logged log; // there is no loader
    world->Switch(Dremlock);
    EXPECT_EQ(DataDigMode_World::WorldIndex().value(), 1);
    EXPECT_TRUE(world->IsSelected());
    EXPECT_EQ(DigMode_Static::MapCoinMultiplier.value(), world->coinMultiplier);
}

TEST_F(YardTest, TheEggRocksBreaksAndJumps) {
    Ref<SceneObject> object = World::instantiate(Template::fromText("egg", R"(
        Egg: { goDefault: /Whole, goBroken: /Broken }
        /Whole: {}
        /Broken: { active: false }
    )"));
    auto& ticks = services().haptics.played[size_t(Haptic::Selection)];
    const int before = ticks;
    double start = gameClock.time;
    bool hatched = false;
    object->get<Egg>()->Hatch(1, [&] { hatched = true; });
    EXPECT_FLOAT_EQ(object->position().y, 3);
    std::vector<double> times;
    double broken = 0, end = 0;
    for (int i = 0, seen = 0; i < 500 && !hatched; i++) {
        Frame::run(0.01);
        const double now = gameClock.time - start;
        if (ticks - before > seen) seen = ticks - before, times.push_back(now);
        if (!broken && object->find("Broken")->activeSelf()) broken = now;
        end = now;
    }
    ASSERT_EQ(times.size(), 5u);
    for (size_t i = 0; i < 5; i++) EXPECT_NEAR(times[i], 0.75 + 0.7 * double(i), 0.025);
    EXPECT_NEAR(broken, 3.6, 0.025);
    EXPECT_NEAR(end, 4.65, 0.025);
    EXPECT_FALSE(object->activeSelf());
    object->get<Egg>()->Hatch(1, {});
    EXPECT_TRUE(object->find("Whole")->active());
    EXPECT_FALSE(object->find("Broken")->active());
}

TEST_F(YardTest, RaritiesAreDrawnFromTheRest) {
    using enum RarityType;
    EXPECT_EQ(RarityTypeHelper::GetRandomExcept(RarityTypeHelper::All()), None);
    std::set<RarityType> drawn;
    for (int i = 0; i < 200; i++) drawn.insert(RarityTypeHelper::GetRandomExcept({Common, Epic}));
    EXPECT_EQ(drawn, (std::set{Legendary, Mythic, Divine, Unique}));
}

TEST_F(YardTest, TheOverlayShowsWhereRewardsFly) {
    Ref<SceneObject> object = World::instantiate(Template::fromText("overlay", R"(
        UI_Overlay: { goCurrency: /Wallets }
        UI_View_Gameplay: { currency: /Own }
        /Wallets: {}
        /Own: {}
    )"));
    Frame::run(0.01);
    auto expect = [&](bool overlay, const char* when) {
        EXPECT_EQ(object->find("Wallets")->activeSelf(), overlay) << when;
    };
    auto start = [](bool isOverlay) { StaticBus<Event_Currency_SpreadStart>::Post({{.IsOverlay = isOverlay}}); };
    expect(false, "at first");
    start(false);
    expect(false, "for others");
    start(true);
    start(true);
    StaticBus<Event_Currency_SpreadEnd>::Post();
    StaticBus<Event_Gacha_Start>::Post();
    StaticBus<Event_Gacha_Complete>::Post();
    UI_Overlay::ForceSetCurrencyVisible(false);
    expect(true, "while one still flies");
    EXPECT_FALSE(object->find("Own")->activeSelf());
    StaticBus<Event_Currency_SpreadEnd>::Post();
    expect(false, "after the last one");
    EXPECT_TRUE(object->find("Own")->activeSelf());
}

TEST_F(YardTest, ConnectingTakesAMomentThePlayerCanSee) {
    Ref<SceneObject> view = World::instantiate(Template::load("templates/views/no_internet"));
    Ref<SceneObject> connecting = view->find("Window/Connecting"), error = view->find("Window/Error");
    Ref<Button> again = view->find("Window/TryAgain")->get<Button>();
    for (bool online : {false, true}) {
        services().connectivity.online = online;
        again->_onClick();
        run(3.4);
        EXPECT_TRUE(connecting->active() && !error->active() && !again->interactable());
        run(0.15);
        EXPECT_FALSE(connecting->active());
        EXPECT_EQ(error->active(), !online);
        EXPECT_EQ(again->interactable(), !online);
    }
}

TEST_F(YardTest, EachMinigameHasItsOwnPets) {
    using GameModule::PetBlock, GameModule::PetData;
    static std::string asked;
    asked.clear();
    auto block = [](int (*count)(), void (*equip)()) {
        return PetBlock{.EquippedCount = count, .EquipBestPets = equip};
    };
    PetData::Use(Cavrosk, block([] { return 2; }, [] { asked += 'c'; }));
    PetData::Use(Dremlock, block([] { return 3; }, [] { asked += 'd'; }));
    Logged log;
    for (auto [type, count] : {std::pair{Cavrosk, 2}, {Dremlock, 3}, {Olvestra, 0}}) {
        DataMinigame::Type().setValue(type);
        EXPECT_EQ(PetData::EquippedCount(), count);
        PetData::EquipBestPets();
    }
    EXPECT_EQ(asked, "cd");
    EXPECT_NE(log.errors().find("Unsupported MinigameType: Olvestra"), std::string::npos);
}
