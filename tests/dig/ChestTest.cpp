/*
 * Tests treasure chests from the draw to the payment: which rewards can come out, when a chest
 * opens, what skipping its rest costs and what a video pays that ends late. Chances and prices are
 * read from the chest configs, so the expectations follow them. Cooldowns are kept by chest ID in
 * ChestDataBase, apart from the popups, which lets a test put a chest to rest before its popup is
 * there. The last test turns to the daily gifts, which change with the world.
 */
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/rewards/ChestPopup.h"
#include "game/dig/rewards/DigGifts.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode::Chest;

namespace {
struct ChestTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        // The popup tests need a canvas with a PopupRootSetter before they call
        // PopupManager::Create, so it is built ahead of each test.
        World::instantiate(Template::fromText("screen", R"(
            Canvas: {}
            /Popups: { Rect: { anchor: Fill, size: 0 }, PopupRootSetter: {} }
        )"));
    }
};
} // namespace

TEST_F(ChestTest, WhatIsOwnedStaysAway) {
    const ChestController chest(Asset::load<ChestDataSO>("config/dig/chests/treasure_1"));
    const auto& rewards = chest.currentChest->Rewards;
    std::map<Ref<ChestReward>, int> drawn;
    constexpr int draws = 20'000;
    // With 20,000 draws the standard error is at most sqrt(0.25 / 20,000), about 0.0035, so the
    // 0.012 allowed below is more than three of them.
    for (int i = 0; i < draws; i++) drawn[chest.GetRandomReward().first]++;
    for (const Ref<ChestReward>& reward : rewards)
        EXPECT_NEAR(float(drawn[reward]) / draws, reward->UnlockChance, 0.012f) << reward->Desc();

    for (const Ref<ChestReward>& reward : rewards)
        if (reward->Tool()) reward->Receive();
    for (int i = 0; i < 500; i++) {
        const auto [reward, index] = chest.GetRandomReward();
        EXPECT_FALSE(reward->IsOwned());
        // The index counts within Claimable(), which leaves out what is owned, and not within
        // Rewards. The two lists differ as soon as one tool is owned.
        EXPECT_EQ(chest.currentChest->Claimable()[size_t(index)], reward);
    }
}

TEST_F(ChestTest, AToolThatThePlayerGotElsewhereMakesRoomForAnotherThing) {
    ChestController chest(Asset::load<ChestDataSO>("config/bomb/chests/treasure_1"));
    int opened = 0;
    // Tells whether the callback came, and sets the count back to 0 so that the next opening is
    // judged alone.
    const auto open = [&](bool isSkip) {
        chest.OpenChest([&](auto&, int) { opened++; }, isSkip);
        return std::exchange(opened, 0) > 0;
    };
    do {
        if (chest.reward) EXPECT_TRUE(chest.reward->Receive());
        // A refused opening ends the test here; otherwise the loop could go on for ever without
        // meeting a tool.
        ASSERT_TRUE(open(true));
    } while (!chest.reward->Tool());
    // The tool is given directly and not through the chest's reward, as if he had got it
    // elsewhere. The chest must then open again without a skip and draw something that isn't a
    // tool.
    chest.reward->Tool()->Receive();
    EXPECT_TRUE(open(false)) << "it was void until its rest was over";
    EXPECT_FALSE(chest.reward->Tool());
    EXPECT_TRUE(chest.reward->Receive());
    EXPECT_FALSE(open(false));
}

TEST_F(ChestTest, AnOpeningIsPaidOnce) {
    const auto chest = Asset::load<ChestDataSO>("config/dig/chests/treasure_1");
    ChestDataBase::SetCooldown(chest->ID, 100);
    CValue<double>& gems = Game::DataCurrency::Get(chest->CurrencyType);
    // With two prices in the wallet both clicks could be paid, so a second charge would show as 0
    // instead of one price.
    gems.setValue(2 * chest->PriceConverted());
    Ref<ChestPopup> popup = PopupManager::Create(FactoryPrototype::PopupChest())->get<ChestPopup>();
    popup->Show(chest);
    run(1);
    popup->ButtonSkip_OnClick();
    popup->ButtonSkip_OnClick();
    EXPECT_EQ(gems.value(), chest->PriceConverted());
}

TEST_F(ChestTest, AVideoThatEndsLateStillPays) {
    const auto chest = Asset::load<ChestDataSO>("config/dig/chests/snack_1");
    ChestDataBase::SetCooldown(chest->ID, 100);
    Ref<ChestPopup> popup = PopupManager::Create(FactoryPrototype::PopupChest())->get<ChestPopup>();
    popup->Show(chest);
    // The popup is destroyed before the video ends, so the result has to reach ChestDataBase
    // without it.
    watchLate([&] { popup->ButtonSkip_OnClick(); }, [&] { World::destroyNow(&popup->object()); });
    EXPECT_TRUE(ChestDataBase::CanOpen(chest->ID)) << "he has left it, and finds it ready";

    const Ref<ChestReward> coins = chest->Rewards.front();
    CValue<double>& wallet = Game::DataCurrency::Get(CurrencyType::Coin);
    const double before = wallet.value();
    auto won = PopupManager::Create(FactoryPrototype::PopupRewardNoBG())->get<PopupShowReward>();
    won->Show(coins);
    // The plain amount is in the wallet before the video ends, and its end adds the same once
    // more: twice the value in all, not three times.
    watchLate([&] { won->OnClaimX2ButtonClicked(); },
              [&] { EXPECT_EQ(wallet.value(), before + coins->ValueConverted()) << "nobody waits for it"; });
    EXPECT_EQ(wallet.value(), before + 2 * coins->ValueConverted());
}

TEST_F(ChestTest, EachChestHasItsOwnClock) {
    EXPECT_TRUE(ChestDataBase::CanOpen(11));
    ChestDataBase::SetCooldown(11, 59.2f);
    // This leaves room for rounding up: 59.2 may be told as 60, and what lies between 59 and 61
    // passes.
    EXPECT_NEAR(double(ChestDataBase::GetRemaining(11)), 60, 1);
    EXPECT_FALSE(ChestDataBase::CanOpen(11));
    EXPECT_TRUE(ChestDataBase::CanOpen(12));
    ChestDataBase::SetCooldown(11, 0);
    EXPECT_TRUE(ChestDataBase::CanOpen(11));
}

TEST_F(ChestTest, ABetterWorldBringsOtherGifts) {
    auto& gifts = Game::DigMode::DigMode_DataDailyGift::instance();
    // Kept from before the unlock, to be compared with the gift that stands in front afterwards.
    // World 2 also begins with 0 online seconds and nothing to claim.
    const Ref<Gift> first = gifts.Gifts().front();
    gifts.SkipAll();
    EXPECT_TRUE(first->Claim());
    Factory_DigMode_World::Get(2)->Unlock();
    EXPECT_NE(gifts.Gifts().front(), first);
    EXPECT_EQ(gifts.OnlineSecondsToday().value(), 0);
    EXPECT_FALSE(gifts.IsContainClaim());
}
