/*
 * Describes the fields of both types, and initialises the player's three ad switches with true.
 */
#include "game/hub/ads/DataAds.h"

DESCRIBE(FactoryAds) { FIELDS(_viewAdsBreak) }

namespace Game {
DESCRIBE(DataAds) { FIELDS(_rewardEnabled, _interEnabled, _bannerEnabled) }

void DataAds::Init() {
    CDataBlock::Init();
    for (auto* enabled : {&_rewardEnabled, &_interEnabled, &_bannerEnabled}) enabled->init(true);
}
} // namespace Game
