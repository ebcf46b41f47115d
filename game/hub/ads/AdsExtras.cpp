/*
 * Adds a button that shows an interstitial, a decline button that appears late, and a banner that
 * follows a switch in DataAds.
 */
#include "game/hub/ads/AdsExtras.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Button.h"
#include "game/core/popups/Popup.h"
#include "game/hub/ads/AdsHelper.h"

DESCRIBE(UIButtonAdsInterstitial) { FIELDS(_placement) }
DESCRIBE(UIButtonNoThank) { FIELDS(_popup, _delay, _scaleDuration, _ease, _OnClick) }
DESCRIBE(AdsPlayerBanner) { FIELDS(_isShow) }

namespace Game {
DESCRIBE(DataAds) { FIELDS(_rewardEnabled, _interEnabled, _bannerEnabled) }

void DataAds::Init() {
    CDataBlock::Init();
    for (auto* enabled : {&_rewardEnabled, &_interEnabled, &_bannerEnabled}) enabled->init(true);
}
} // namespace Game

void UIButtonAdsInterstitial::Button_OnClick() { AdsHelper::ShowInterstitial(_placement); }

void UIButtonNoThank::onCreate() {
    UIButtonBase::onCreate();
    if (!_popup) _popup = object().getAbove<Popup>();
    object().setLocalScale(vec3(0));
    // The wait counts from the window's opening: 0.3 seconds to open and a _delay of 2 make 2.3.
    // Until then the scale of 0 hides the button.
    const float delay = (_popup ? _popup->openDuration() : 0) + _delay;
    _tween = tween(scaleTo(&object(), 1, _scaleDuration).ease(_ease).delay(delay));
}
void UIButtonNoThank::Button_OnClick() {
    // Disabled first, so that a second tap while the window closes can't run the actions again.
    if (button()) button()->setInteractable(false);
    _OnClick();
    ActionOnClick();
    if (_popup) _popup->Close();
}

void AdsPlayerBanner::onCreate() {
    Game::DataAds::bannerEnabled().eventValueChanged.add(this, &AdsPlayerBanner::UpdateBanner);
}
void AdsPlayerBanner::UpdateBanner() {
    // Both the component and the switch must agree to show the banner. If either says no, a change
    // of the switch hides it.
    const bool isShown = _isShow && Game::DataAds::bannerEnabled().value();
    isShown ? AdsHelper::ShowBanner() : AdsHelper::HideBanner();
}
