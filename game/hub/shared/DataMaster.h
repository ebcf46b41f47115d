// The developers' switches, and whether the player has been asked for a review.
#pragma once
#include "game/core/data/CDataBlock.h"

namespace Game {

class DataMaster : public CDataBlock<DataMaster> {
    RECORD(DataMaster)
    static CValue<bool>& adsRewardSkip() { return *instance()._adsRewardSkip; } // rewards come without an ad
    static CValue<bool>& adsInterSkip() { return *instance()._adsInterSkip; }
    static CValue<bool>& adsBannerSkip() { return *instance()._adsBannerSkip; }
    static CValue<bool>& uiHidden() { return *instance()._uiHidden; }
    static CValue<bool>& RatingDone() { return *instance()._ratingDone; }                   // and never again
    static CValue<bool>& RatingInThisSession() { return *instance()._ratingInThisSession; } // false after each start

    // Given, and not called by the game yet
    static CValue<int>& RatingCount() { return *instance()._ratingCount; }

protected:
    void Init() override;

private:
    Saved<CValue<bool>> _adsRewardSkip, _adsInterSkip, _adsBannerSkip, _uiHidden, _ratingDone, _ratingInThisSession;
    Saved<CValue<int>> _ratingCount;
};

} // namespace Game
