#include "game/dig/rewards/Chest.h"
#include "game/dig/rewards/Gifts.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode::Chest;

using ChestTest = HubTest;

TEST_F(ChestTest, WhatIsOwnedStaysAway) {
    Ref<ChestDataSO> chest = Asset::load<ChestDataSO>("config/dig/chests/treasure_1");
    std::map<Ref<ChestReward>, int> drawn;
    constexpr int draws = 20'000;
    for (int i = 0; i < draws; i++) drawn[chest->Claimable()[size_t(chest->Draw())]]++;
    for (const Ref<ChestReward>& reward : chest->Rewards)
        EXPECT_NEAR(float(drawn[reward]) / draws, reward->UnlockChance, 0.012f) << reward->Desc();

    for (const Ref<ChestReward>& reward : chest->Rewards)
        if (reward->Tool) reward->Receive();
    EXPECT_EQ(chest->Claimable().size(), chest->Rewards.size() - 1);
    EXPECT_TRUE(std::ranges::none_of(chest->Claimable(), [](auto& reward) { return reward->IsOwned(); }));
}

TEST_F(ChestTest, AToolThatThePlayerGotElsewhereMakesRoomForAnotherThing) {
    Ref<ChestDataSO> chest = Asset::load<ChestDataSO>("config/bomb/chests/treasure_1");
    const auto isTool = [&] { return bool(chest->Waiting()->Tool); };
    do {
        if (chest->Waiting()) chest->Take();
        ChestDataBase::SetCooldown(chest->ID, 0);
        ASSERT_GE(chest->Open(), 0);
    } while (!isTool());
    chest->Waiting()->Tool->Receive();
    EXPECT_GE(chest->Open(), 0) << "it was void until its rest was over";
    EXPECT_FALSE(isTool());
    EXPECT_TRUE(chest->Take());
    EXPECT_EQ(chest->Open(), -1);
}

TEST_F(ChestTest, EachChestHasItsOwnClock) {
    EXPECT_TRUE(ChestDataBase::CanOpen(11));
    ChestDataBase::SetCooldown(11, 59.2f);
    EXPECT_NEAR(double(ChestDataBase::GetRemaining(11)), 60, 1);
    EXPECT_FALSE(ChestDataBase::CanOpen(11));
    EXPECT_TRUE(ChestDataBase::CanOpen(12));
    ChestDataBase::SetCooldown(11, 0);
    EXPECT_TRUE(ChestDataBase::CanOpen(11));
}

TEST_F(ChestTest, ABetterWorldBringsOtherGifts) {
    auto& gifts = Game::DigMode::DigMode_DataDailyGift::instance();
    const Ref<Gift> first = gifts.Gifts().front();
    gifts.SkipAll();
    EXPECT_TRUE(gifts.Claim(*first));
    Factory_DigMode_World::Get(2)->Unlock();
    EXPECT_NE(gifts.Gifts().front(), first);
    EXPECT_EQ(gifts.OnlineSeconds().value(), 0);
    EXPECT_FALSE(gifts.IsContainClaim());
}
