// Which kinds of ads are on for this player.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/core/components/AssetSingleton.h"
#include "game/core/data/CDataBlock.h"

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

class FactoryAds : public AssetSingleton<FactoryAds> {
    ASSET(FactoryAds, Asset)
public:
    static const AssetRef& ViewAdsBreak() { return only<FactoryAds>()._viewAdsBreak; }

private:
    AssetRef _viewAdsBreak; // announces an interstitial; none: it comes at once
};
