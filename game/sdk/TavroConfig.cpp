/*
 * Reads an optional second source through the described field list once the asset is initialised,
 * and keeps the asset's own values when that source is absent.
 */
#include "game/sdk/TavroConfig.h"

#include "engine/scene/ContentReading.h"

namespace Tavro {

DESCRIBE(TavroConfig) {
    FIELDS(logServer, appToken, freeAds, mediationSdkKey, mediationBanner, mediationInterstitial, mediationRewarded,
           mediationMREC, mediationAppOpen, attributionAppToken)
}

void TavroConfig::OnInitialize() {
    static const char* const keys = "config/sdk/keys";
    const Value* own = Content::exists(keys) ? Content::read(keys) : nullptr;
    if (!own) return;
    ContentReading reading;
    readFields(classInfo(), this, *own, reading);
}

} // namespace Tavro
