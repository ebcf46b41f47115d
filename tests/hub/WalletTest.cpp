/*
 * Follows money from the moment it is earned to the number on the screen. DataCurrency keeps a
 * wallet for each minigame and changes it at once, while the bars lag behind until the flying
 * icons land, as told by the spread events. Rewards from windows and videos must reach the right
 * wallet once, even if the window, scene or minigame changes meanwhile. Saving is tested by
 * dropping the loaded data and reading it again.
 */
#include <sys/wait.h>

#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/services/Services.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/ads/AdsButtons.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/offers/BonusSlider.h"
#include "game/hub/offers/Currency_GetMore.h"
#include "game/hub/offers/Currency_Receive_Bonus.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/shared/GameStatic.h"
#include "game/hub/wallet/CurrencyBar.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/wallet/FactoryCurrency.h"
#include "game/hub/wallet/PaysLater.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "tests/hub/HubTest.h"

using Game::DataCurrency;
using Game::DataMinigame;
using enum MinigameType;

using WalletTest = HubTest;

// Always owes 5, so the panel that clears the data also carries a debt that mustn't reach the new
// wallet.
struct Debt : PaysLater {
    COMPONENT(Debt, PaysLater)
    double Owed() const override { return 5; }
};
DESCRIBE(Debt) {}

TEST_F(WalletTest, EachMinigameHasItsOwn) {
    DataMinigame::Type().setValue(Cavrosk);
    CValue<double>& coins = DataCurrency::Get(CurrencyType::Coin);
    coins.setValue(500);
    // Comparing addresses shows that the short form gives the current minigame's own wallet, not a
    // copy.
    EXPECT_EQ(&coins, &DataCurrency::Get(Cavrosk, CurrencyType::Coin));
    EXPECT_EQ(DataCurrency::Get(Dremlock, CurrencyType::Coin).value(), 0);
    // Refused payments must take nothing: the 500 can still be paid in full afterwards. NaN needs
    // its own care, since any ordering comparison with it is false.
    EXPECT_FALSE(DataCurrency::pay(CurrencyType::Coin, 501));
    EXPECT_FALSE(DataCurrency::pay(CurrencyType::Coin, NAN));
    EXPECT_TRUE(DataCurrency::pay(CurrencyType::Coin, 500));
    auto failing = coins.eventValueChanged.add([](double) { throw std::runtime_error("expected by the test"); });
    // Were NaN added, the balance would stay NaN for good. Ignored, it leaves 0 + 600 - 100 = 500,
    // the sum expected after the restart.
    DataCurrency::earn(CurrencyType::Coin, NAN);
    DataCurrency::earn(CurrencyType::Coin, 600);
    EXPECT_TRUE(DataCurrency::pay(CurrencyType::Coin, 100)) << "whatever a listener does";
    coins.eventValueChanged.remove(failing);
    EXPECT_EQ(DataCurrency::GetPlacement(CurrencyType::Gem), "Cavrosk_UI_Popup_MoreCurrency_Gem_Reward");

    DataCurrency::Save();
    CDataBlockHelper::eventDelete(); // as after a restart
    EXPECT_EQ(DataCurrency::Get(Cavrosk, CurrencyType::Coin).value(), 500);
}

TEST_F(WalletTest, WhoBeginsAnewIsOwedNothing) {
    DataCurrency::earn(Cavrosk, CurrencyType::Gem, 7);
    DataCurrency::Save();
    // The clearing runs in a child process because it ends the application. The child leaves
    // through _exit, so it neither goes on with the tests nor runs the exit handlers inherited
    // from the parent.
    if (fork() == 0) {
        auto panel = Template::fromText("panel", "Debt: {}\nButton: {}\nDebugButtonClearData: {}");
        World::instantiate(panel)->get<Button>()->_onClick();
        Application::end();
        _exit(0);
    }
    // The files may be read only after the child has finished writing them.
    wait(nullptr);
    // The child cleared its own copy of the memory; here the 7 gems are still loaded and have to
    // be dropped before the files can speak.
    CDataBlockHelper::eventDelete(); // the next start
    for (CurrencyType type : {CurrencyType::Coin, CurrencyType::Gem})
        EXPECT_EQ(DataCurrency::Get(Cavrosk, type).value(), 0);
}

TEST_F(WalletTest, TheBarOfGemsComesWithTheFirstAndStays) {
    DataMinigame::Type().setValue(Cavrosk);
    auto page = Template::fromText("page", "/Gems: { CanvasGroup: {}, FirstEarned: { type: Gem, group: . } }");
    const Ref<SceneObject> bar = World::instantiate(page)->find("Gems");
    run(0.1);
    EXPECT_EQ(bar->get<CanvasGroup>()->alpha(), 0);
    // One gem brings the bar, and going back to 0 must not hide it again.
    for (double gems : {1, 0}) {
        DataCurrency::Get(CurrencyType::Gem).setValue(gems);
        run(0.5);
        EXPECT_EQ(bar->get<CanvasGroup>()->alpha(), 1);
    }
}

TEST_F(WalletTest, TheBarWaitsForWhatFliesToIt) {
    DataMinigame::Type().setValue(Cavrosk);
    DataCurrency::Get(CurrencyType::Coin).setValue(100);
    auto page = Template::fromText("page", "Canvas: {}\n/Coins: { extends: hub/coin_bar }");
    Ref<SceneObject> bar = World::instantiate(page)->find("Coins");
    auto shown = [&] { return bar->find("Number")->get<Text>()->text(); };
    // The wallet grows first and the flight is announced after it, so the bar has to hold back an
    // amount that the wallet already contains.
    auto earn = [](double amount) {
        CValue<double>& coins = DataCurrency::Get(CurrencyType::Coin);
        coins.setValue(coins.value() + amount);
        StaticBus<Event_Currency_SpreadStart>::Post({{CurrencyType::Coin, amount}});
    };
    int arrived = 0;
    auto token = StaticBus<Event_Currency_SpreadEnd>::Subscribe([&] { arrived++; });

    earn(50);
    EXPECT_EQ(shown(), "100");
    // The icons are still under way at 0.55 seconds and have landed by 1.35.
    run(0.55);
    EXPECT_EQ(shown(), "100");
    run(0.8);
    EXPECT_EQ(shown(), "150");

    // In quick succession: each arrives, and the icon rests in its own size.
    for (int i = 0; i < 30; i++) {
        // A flight takes longer than 0.2 seconds, so several overlap. Afterwards the number is 150
        // + 30 = 180, and arrived is 1 + 30 = 31.
        earn(1);
        run(0.2);
    }
    run(3);
    EXPECT_EQ(shown(), "180");
    EXPECT_EQ(arrived, 31);
    EXPECT_EQ(bar->find("Icon")->localScale(), vec3(1));

    // The wallet of another minigame is followed too, and the old one no more.
    DataMinigame::Type().setValue(Olvestra);
    run(1);
    EXPECT_EQ(shown(), "0");
    // A change in the wallet left behind must not show, while the 9 for the current one must.
    DataCurrency::Get(Cavrosk, CurrencyType::Coin).setValue(7);
    run(1);
    EXPECT_EQ(shown(), "0");
    DataCurrency::Get(CurrencyType::Coin).setValue(9);
    run(1);
    EXPECT_EQ(shown(), "9");
    // The subscriber writes to the local arrived and must not outlive it.
    StaticBus<Event_Currency_SpreadEnd>::Unsubscribe(token);
}

TEST_F(WalletTest, RewardsArriveWhileTheGameIsPaused) {
    World::instantiate(Template::fromText("page", "Canvas: {}\n/Gems: { extends: hub/gem_bar }"));
    // The window and the flight have to run on time that the pause doesn't stop.
    GameStatic::Pause();
    Ref<Currency_GetMore> offer = FactoryPrototype::CreateMoreGem();
    StaticBus<Event_Currency_SpreadStart>::Post({{CurrencyType::Gem, 6}});
    run(4);
    // The reference turns false once the window is gone.
    EXPECT_FALSE(offer);
    GameStatic::Unpause();
}

TEST_F(WalletTest, WhatAVideoEarnedArrivesWithoutItsWindow) {
    Content::provide("scenes/elsewhere", "");
    // SetUp leaves videos to be ended by the player; here they end with the reward earned.
    services().ads.ending = Ads::Earned;
    TavroAdsSdk::InitAds();
    struct {
        const char* button;
        CurrencyType currency;
        std::function<void()> open;
    } offers[] = {
        {"Watch", CurrencyType::Gem, [] { FactoryPrototype::CreateMoreGem(); }},
        {"Coins", CurrencyType::Coin, [] { FactoryCurrency::CreateBonus()->Construct(CurrencyType::Coin, 100); }},
    };
    for (auto& [button, currency, open] : offers) {
        DataMinigame::Type().setValue(Cavrosk);
        open();
        run(3);
        Ref<Popup> window = World::find<Popup>();
        window->object().find(button)->get<Button>()->_onClick();
        // Without a video on the screen the rest would prove nothing, so the test stops here.
        ASSERT_TRUE(services().ads.panel()) << button;
        // The window goes with its scene and the minigame changes while the video runs. The reward
        // still belongs to Cavrosk, where it was begun.
        Scenes::load("elsewhere");
        DataMinigame::Type().setValue(Dremlock);
        run(5);
        EXPECT_FALSE(window);
        // The coin offer already holds 100, so only more than that shows that the video added
        // something; for gems anything above 0 will do.
        EXPECT_GT(DataCurrency::Get(Cavrosk, currency).value(), currency == CurrencyType::Coin ? 100 : 0) << button;
    }
}

TEST_F(WalletTest, ARewardThatWasntTakenYetComesAllTheSameAndOnce) {
    FactoryCurrency::CreateBonus()->Construct(CurrencyType::Coin, 100);
    run(3);
    // A paused application may never come back, so the waiting 100 are paid now. Claim then just
    // closes the window, and the balance stays at 100.
    Application::setPaused(true);
    EXPECT_EQ(DataCurrency::Get(CurrencyType::Coin).value(), 100);
    Application::setPaused(false);
    World::find<Popup>()->object().find("Claim")->get<Button>()->_onClick();
    run(3);
    EXPECT_EQ(World::find<Popup>(), nullptr);
    EXPECT_EQ(DataCurrency::Get(CurrencyType::Coin).value(), 100);
}

TEST_F(WalletTest, TheSliderMultipliesAndRoundsToEven) {
    Content::provide("templates/slider", R"(
        /Pointer: {}, /Ads: { Button: {}, UIButtonAdsReward: {}, BonusRewardButton: { btnAdsReward: . } }, /Claim.Button: {}
        BonusSliderBar: { pointer: /Pointer, spinRange: 200, spinDuration: 1, splitMultiple: [2.5, 1.5], splitSize: [100, 100] }
        BonusSlider: { btnRewardCoin: /Ads, btnClaim: /Claim }
    )");
    // The bar runs from -100 to 100, with 2.5 on the left half and 1.5 on the right. So 3 * 2.5 =
    // 7.5 pays 8 and 1 * 2.5 = 2.5 pays 2, halves going to the even neighbour, while 250 * 1.5 =
    // 375 needs no rounding.
    struct {
        double base;
        float pointer;
        double paid;
    } cases[] = {{3, -50, 8}, {1, -50, 2}, {250, 50, 375}, {250, 0, 625}}; // on the border the left one counts
    for (auto& [base, pointer, expected] : cases) {
        Ref<SceneObject> object = World::instantiate(Template::load("templates/slider"));
        Ref<BonusSlider> slider = object->get<BonusSlider>();
        double paid = 0;
        // Payments are added up, so a second one would show in the sum.
        slider->EventReward.add([&](double amount, vec3) { paid += amount; });
        slider->Construct(BonusType::Coin, {base});
        // No frame runs after this, so the spin can't move the pointer away before the reward is
        // worked out.
        object->find("Pointer")->setLocalPosition({pointer, 0, 0});
        Ref<UIButtonAdsReward> ads = object->find("Ads")->get<UIButtonAdsReward>();
        // A video that wasn't earned pays nothing and leaves the offer open for the next one.
        ads->eventReward(false);
        EXPECT_EQ(paid, 0);
        ads->eventReward(true);
        EXPECT_EQ(paid, expected);
        // Once the multiplied sum is paid, the plain one can't be claimed on top.
        EXPECT_FALSE(object->find("Claim")->get<Button>()->interactable());
    }
}
