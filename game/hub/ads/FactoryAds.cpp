/*
 * Describes the asset's single field, the view that announces an interstitial.
 */
#include "game/hub/ads/FactoryAds.h"

DESCRIBE(FactoryAds) { FIELDS(_viewAdsBreak) }
