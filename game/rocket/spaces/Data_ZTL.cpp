/*
 * Prepares the player's saved progress and keeps it within bounds. Init sets up the values,
 * repairs those out of range and gives newcomers their first coins once; LimitBoosts then shortens
 * boosts while the game runs.
 */
#include "game/rocket/spaces/Data_ZTL.h"

#include "game/hub/wallet/DataCurrency.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(ZTL_Space_Data) { FIELDS(_isUnlocked) }

namespace Game {

DESCRIBE(Data_ZTL) {
    FIELDS(_initialized, _data, _isFastMode, _space, _bestSpace, _bestHigh, _rocket, _rocketVIPUnlockTime,
           _rocketAutoUnlockTime, _superModeProgress, _superModeUnlockTime, _doubleRocketUnlockTime, _autoMode,
           _tutorials)
}

// Enough for the first egg, whatever the first flight brings.
constexpr double firstCoins = 145;

// A damaged file must not send anybody to infinity.
template<class T> static void keepWithin(CValue<T>& value, T least, T most) {
    // Asked the other way round, because NaN fails every comparison and would slip through a test
    // for too small or too large. Whatever is out of range falls to the least value, even from
    // above: a gauge of 250 becomes 0.
    if (!(value.value() >= least && value.value() <= most)) value.setSilently(least);
}

void Data_ZTL::Init() {
    CDataBlock::Init();
    _isFastMode.init(false);
    _space.init(1);
    _bestSpace.init(1);
    _bestHigh.init(0);
    _rocket.init(0);
    _rocketVIPUnlockTime.init(0);
    _rocketAutoUnlockTime.init(0);
    _superModeProgress.init(0.0f);
    _superModeUnlockTime.init(0);
    _doubleRocketUnlockTime.init(0);
    _autoMode.init(ZTL_Character_Auto_Mode::None);
    keepWithin(*_space, 1, INT_MAX);
    keepWithin(*_bestSpace, 1, INT_MAX);
    keepWithin(*_bestHigh, 0.0, 1e300);
    keepWithin(*_rocket, 0.0, 1e300);
    keepWithin(*_superModeProgress, 0.0f, 100.0f);
    // False only the first time, so later starts end here and the coins are not topped up again.
    if (std::exchange(_initialized, true)) return;
    // Who has lost this file alone still has his coins.
    CValue<double>& coins = DataCurrency::Get(MinigameType::Olvestra, CurrencyType::Coin);
    // Fills up and never takes away: 60 becomes 145, and 9000 stays.
    coins.setValue(std::max(coins.value(), firstCoins));
    _tutorials[RocketLesson::Coins] = true;
}

// If the clock is set back an hour during a boost of 600 seconds, up to 4200 seem to be left, and
// it is cut to 600. A boost that is over gives -1 and is not started again.
void Data_ZTL::LimitBoosts() {
    const ZTLRemoteConfig& lengths = RemoteConfig::CONFIG().ZTLRemoteConfig;
    for (auto& [end, seconds] : {std::pair(&RocketVIPUnlockTime(), lengths.timeExpireRocketVIPAreaInSeconds),
                                 std::pair(&RocketAutoUnlockTime(), lengths.timeExpireAutoCollectRocket),
                                 std::pair(&SuperModeUnlockTime(), lengths.superModeTimeExpireInSeconds),
                                 std::pair(&DoubleRocketUnlockTime(), lengths.timeExpireDoubleRocket)})
        if (SecondsLeft(*end) > seconds) RunFor(*end, seconds);
}

bool Data_ZTL::IsInEssentialTutorial() {
    return !IsTutorialComplete(RocketLesson::CoinCounter) || !IsTutorialComplete(RocketLesson::RocketCounter) ||
           !IsTutorialComplete(RocketLesson::Egg);
}

} // namespace Game
