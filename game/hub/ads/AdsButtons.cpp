/*
 * Gives the button's reward at once if no ad is needed, and otherwise after a rewarded ad that
 * reports whether it was watched.
 */
#include "game/hub/ads/AdsButtons.h"

#include "game/hub/ads/AdsHelper.h"

DESCRIBE(UIButtonAdsReward) { FIELDS(_placement) }

void UIButtonAdsReward::Button_OnClick() {
    if (_isSkip()) return HandleRewarded(true);
    // LateReward is asked now because a button that has gone by the ad's end can't be.
    AdsHelper::ShowRewarded(
        [self = Ref<UIButtonAdsReward>(this), late = LateReward ? LateReward() : nullptr](bool rewarded) {
            if (self)
                self->HandleRewarded(rewarded);
            else if (rewarded && late)
                late();
        },
        _placement);
}
