// Buttons that show ads, and the switch of a scene's banner.
#pragma once
#include <functional>

#include "engine/tween/Tween.h"
#include "game/core/ui/UIButtons.h"
#include "game/hub/ads/AdsPlacement.h"

class UIButtonAdsInterstitial : public UIButtonBase {
    COMPONENT(UIButtonAdsInterstitial, UIButtonBase)
    void Button_OnClick() override;
    AdsPlacement _placement = AdsPlacement::Unset;
};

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

// Refuses an offer. It comes a little later than the offer itself.
class UIButtonNoThank : public UIButtonBase {
    COMPONENT(UIButtonNoThank, UIButtonBase)
public:
    SceneEvent _OnClick;
    Event<> ActionOnClick;

private:
    void onCreate() override;
    void onDestroy() override { _tween.kill(); }
    void Button_OnClick() override;

    Ref<Popup> _popup;            // the one above when not given
    float _delay = 0.5f;          // seconds after the popup has opened
    float _scaleDuration = 0.25f; // seconds
    Ease _ease = Ease::Linear;
    Tween _tween;
};

class AdsPlayerBanner : public Component {
    COMPONENT(AdsPlayerBanner, Component)
    void onCreate() override;
    void onFirstFrame() override { UpdateBanner(); }
    void UpdateBanner();

    bool _isShow = true;
};
