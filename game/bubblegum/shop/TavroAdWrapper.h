// The ads of a gum scene: the banner at its foot, and those that buttons of content ask for.
#pragma once
#include "game/hub/ads/AdsHelper.h"

namespace Game::Pelodrin {

class TavroAdWrapper : public Component {
    COMPONENT(TavroAdWrapper, Component)
public:
    // Given, and not called by the game yet
    void ShowInterstitialAd(std::string placement) { AdsHelper::ShowInterstitial(placement); }

private:
    void onFirstFrame() override { AdsHelper::ShowBanner(); }
};

} // namespace Game::Pelodrin
