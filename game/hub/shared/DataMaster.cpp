/*
 * Sets up the saved flags as false and the count as 0, then clears the mark for this run, so that
 * an earlier run's answer doesn't count.
 */
#include "game/hub/shared/DataMaster.h"

namespace Game {
DESCRIBE(DataMaster) {
    FIELDS(_adsRewardSkip, _adsInterSkip, _adsBannerSkip, _uiHidden, _ratingDone, _ratingInThisSession, _ratingCount)
}

void DataMaster::Init() {
    CDataBlock::Init();
    for (auto* flag :
         {&_adsRewardSkip, &_adsInterSkip, &_adsBannerSkip, &_uiHidden, &_ratingDone, &_ratingInThisSession})
        flag->init(false);
    _ratingInThisSession->setSilently(false); // whatever the last run has saved
    _ratingCount.init(0);
}
} // namespace Game
