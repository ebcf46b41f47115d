/*
 * Lets the player climb by himself for nothing while a free count is left, or for a set time after
 * a reward. The reward stores a flag and the time on the clock, and the time left is worked out
 * from these when asked.
 */
#include "game/tower/climber/DataMorvane.h"

#include "engine/base/Clock.h"
#include "game/sdk/remote/RemoteConfig.h"

namespace Game {

DESCRIBE(DataMorvane) { FIELDS(_freeAutoClimbCount, _isAutoAvailable, _lastTimeAutoAvailable) }

void DataMorvane::Init() {
    CDataBlock::Init();
    _freeAutoClimbCount.init(1);
    IsAutoAvailable().setSilently(false); // what a video brought ends with the game
    // So long ago that no time is left before the first reward.
    LastTimeAutoAvailable().setSilently(std::numeric_limits<float>::lowest());
}

void DataMorvane::RewardAutoClimb() {
    IsAutoAvailable().setValue(true);
    LastTimeAutoAvailable().setValue(float(gameClock.time));
}

static double secondsLeft() { // none and less once it is over
    const double passed = gameClock.time - DataMorvane::LastTimeAutoAvailable().value();
    return RemoteConfig::CONFIG().MorvaneConfig.timeAutoMorvaneByRewardInSeconds - passed;
}
float DataMorvane::AutoClimbLeftInSeconds() { return std::max(0.f, float(secondsLeft())); }

// A free count answers first and leaves the flag as it is, even if its time is over.
bool DataMorvane::IsAutoAvailableNow() {
    if (FreeAutoClimbCount().value() > 0) return true;
    if (IsAutoAvailable().value() && secondsLeft() < 0) IsAutoAvailable().setValue(false);
    return IsAutoAvailable().value();
}

} // namespace Game
