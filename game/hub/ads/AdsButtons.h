#pragma once
#include <functional>

#include "game/core/ui/UIButtons.h"
#include "game/hub/ads/AdsPlacement.h"

// Pays with an ad: whoever owns the button gives the reward.
class UIButtonAdsReward : public UIButtonBase {
    COMPONENT(UIButtonAdsReward, UIButtonBase)
public:
    Event<bool> eventReward; // whether the ad was watched to its end
    // Asked as the ad begins: what gives the reward should the button be gone by its end.
    std::function<std::function<void()>()> LateReward;

protected:
    void Button_OnClick() override;
    virtual bool _isSkip() const { return false; } // true: no ad is needed
    virtual void HandleRewarded(bool isRewarded) { eventReward(isRewarded); }

private:
    AdsPlacement _placement = AdsPlacement::Unset;
};
