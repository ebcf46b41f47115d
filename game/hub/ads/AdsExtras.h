// Ads that scenes could have: a button that shows one, one that refuses it, and banners that players can do without.
// Given, and not called by the game yet
#pragma once
#include "engine/tween/Tween.h"
#include "game/core/data/CDataBlock.h"
#include "game/core/ui/UIButtons.h"
#include "game/hub/ads/AdsPlacement.h"

class UIButtonAdsInterstitial : public UIButtonBase {
    COMPONENT(UIButtonAdsInterstitial, UIButtonBase)
    void Button_OnClick() override;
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

// Which kinds of ads are on for this player.
namespace Game {

class DataAds : public CDataBlock<DataAds> {
    RECORD(DataAds)
    static CValue<bool>& rewardEnabled() { return *instance()._rewardEnabled; }
    static CValue<bool>& interEnabled() { return *instance()._interEnabled; }
    static CValue<bool>& bannerEnabled() { return *instance()._bannerEnabled; }

protected:
    void Init() override;

private:
    Saved<CValue<bool>> _rewardEnabled, _interEnabled, _bannerEnabled;
};

} // namespace Game

// Shows or hides the banner for a whole scene.
class AdsPlayerBanner : public Component {
    COMPONENT(AdsPlayerBanner, Component)
    void onCreate() override;
    void onFirstFrame() override { UpdateBanner(); }
    void UpdateBanner();

    bool _isShow = true;
};
