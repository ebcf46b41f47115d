// What this build of the game is called by the services outside: config/sdk/Tavro.TavroConfig.
#pragma once
#include "engine/scene/Asset.h"

namespace Tavro {

// Real tokens and keys stay out of the repository: `config/sdk/keys`, where there is one, is laid over the asset.
class TavroConfig : public Asset {
    ASSET(TavroConfig, Asset)
public:
    static TavroConfig& CONFIG() { return only<TavroConfig>(); }

    std::string logServer;         // https://HOST:8181/log/v1; without one, events wait
    std::string appToken = "zarp"; // at the log server
    bool freeAds = false;          // interstitials and rewarded ads succeed without an ad

    std::string mediationSdkKey;
    // Ad units; without one, its kind of ad is off.
    std::string mediationBanner, mediationInterstitial, mediationRewarded, mediationMREC, mediationAppOpen;

    std::string attributionAppToken; // the game doesn't start without it

protected:
    void OnInitialize() override;
};

} // namespace Tavro
