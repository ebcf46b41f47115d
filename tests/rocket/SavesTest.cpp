/*
 * Checks what becomes of saved values when rocket data is deleted, the clock jumps or an earlier
 * save is loaded. Each test brings about that state, lets the data class deal with it and reads
 * the values back.
 */
#include "game/hub/wallet/DataCurrency.h"
#include "game/rocket/rewards/Rewards.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "tests/SaveFile.h"
#include "tests/hub/HubTest.h"

using Game::Data_ZTL;
using RocketSavesTest = HubTest;

TEST_F(RocketSavesTest, WhoLosesHisRocketsKeepsHisCoins) {
    CValue<double>& coins = Game::DataCurrency::Get(MinigameType::Olvestra, CurrencyType::Coin);
    // An empty wallet is raised to 145, while one with 3,000,000 keeps every coin.
    for (auto [held, expected] : {std::pair(0, 145), std::pair(3'000'000, 3'000'000)}) {
        coins.setValue(held);
        Data_ZTL::Delete();
        Data_ZTL::instance();
        EXPECT_EQ(coins.value(), expected);
    }
}

TEST_F(RocketSavesTest, BoostsLastAsLongAsNewOnesWhereverTheClockHasBeen) {
    startVirtualClock(DateTime::of(2026, 5, 4));
    const int seconds = RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireDoubleRocket;
    Data_ZTL::CreateDoubleRocketExpireAfterSeconds(seconds);
    moveWallClock(10);
    Data_ZTL::LimitBoosts();
    EXPECT_EQ(Data_ZTL::SecondsLeft(Data_ZTL::DoubleRocketUnlockTime()), seconds - 10);
    // Going back 400 days would leave the boost 400 days longer. LimitBoosts cuts that down to the
    // full length of a new one.
    moveWallClock(-400 * 86'400);
    Data_ZTL::LimitBoosts();
    EXPECT_EQ(Data_ZTL::SecondsLeft(Data_ZTL::DoubleRocketUnlockTime()), seconds);
}

TEST_F(RocketSavesTest, DaysThatWereClaimedInEarlierVersionsCount) {
    const DateTime last = DateTime::of(2026, 5, 4);
    Game::Data_ZTL_DailyLogin::Delete();
    writeSave("Game.Data_ZTL_DailyLogin", format("dailyRewardIndex: 5, dailyRewardTime: {}", last.ticks));
    // The first round reads the earlier form, the second what Save() has made of it.
    for (int start = 0; start < 2; start++) {
        auto& days = Game::Data_ZTL_DailyLogin::instance();
        EXPECT_EQ(days.DailyLoginIndex().value(), 5);
        EXPECT_EQ(days.LastClaimedTime(), last);
        EXPECT_TRUE(days.IsClaimed(5));
        Game::Data_ZTL_DailyLogin::Save();
        CDataBlockHelper::eventDelete();
    }
}
