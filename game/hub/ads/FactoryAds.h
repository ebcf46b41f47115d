#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/core/components/AssetSingleton.h"

class FactoryAds : public AssetSingleton<FactoryAds> {
    ASSET(FactoryAds, Asset)
public:
    static const AssetRef& ViewAdsBreak() { return only<FactoryAds>()._viewAdsBreak; }

private:
    AssetRef _viewAdsBreak; // announces an interstitial; none: it comes at once
};
