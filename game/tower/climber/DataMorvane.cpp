#include "game/tower/climber/DataMorvane.h"

#include "engine/base/Clock.h"
#include "game/sdk/remote/RemoteConfig.h"

namespace Game {

DESCRIBE(DataMorvane) { FIELDS(_freeAutoClimbCount) }

void DataMorvane::Init() {
    CDataBlock::Init();
    _freeAutoClimbCount.init(1);
}

void DataMorvane::RewardAutoClimb() { instance().lastTimeAutoAvailable = gameClock.time; }

bool DataMorvane::IsAutoAvailableNow() {
    if (FreeAutoClimbCount().value() > 0) return true;
    const std::optional<double>& since = instance().lastTimeAutoAvailable;
    return since && gameClock.time - *since <= RemoteConfig::CONFIG().MorvaneConfig.timeAutoMorvaneByRewardInSeconds;
}

} // namespace Game
