#include "game/hub/wallet/DataCurrency.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "tests/hub/HubTest.h"

using Game::Data_ZTL;
using RocketSavesTest = HubTest;

TEST_F(RocketSavesTest, WhoLosesHisRocketsKeepsHisCoins) {
    CValue<double>& coins = Game::DataCurrency::Get(MinigameType::Olvestra, CurrencyType::Coin);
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
    Data_ZTL::RunFor(Data_ZTL::DoubleRocketUnlockTime(), seconds);
    moveWallClock(10);
    Data_ZTL::LimitBoosts();
    EXPECT_EQ(Data_ZTL::SecondsLeft(Data_ZTL::DoubleRocketUnlockTime()), seconds - 10);
    moveWallClock(-400 * 86'400);
    Data_ZTL::LimitBoosts();
    EXPECT_EQ(Data_ZTL::SecondsLeft(Data_ZTL::DoubleRocketUnlockTime()), seconds);
    stopVirtualClock();
}
