/*
 * Describes the ad component, with ShowInterstitialAd as its one operation.
 */
#include "game/bubblegum/shop/TavroAdWrapper.h"

namespace Game::Pelodrin {
DESCRIBE(TavroAdWrapper) { OPERATIONS(ShowInterstitialAd) }
} // namespace Game::Pelodrin
