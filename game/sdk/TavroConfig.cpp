#include "game/sdk/TavroConfig.h"

#include "engine/scene/Content.h"

namespace Tavro {

DESCRIBE(TavroConfig) {
    FIELDS(logServer, appToken, freeAds, mediationSdkKey, mediationBanner, mediationInterstitial, mediationRewarded,
           mediationMREC, mediationAppOpen, attributionAppToken)
}

void TavroConfig::OnInitialize() {
    static const char* const keys = "config/sdk/keys";
    const Value* own = Content::exists(keys) ? Content::read(keys) : nullptr;
    if (!own) return;
    struct : Reading {
        void complain(const Value& at, std::string text) override { Content::complain({at.place, std::move(text)}); }
    } reading;
    readFields(classInfo(), this, *own, reading);
}

} // namespace Tavro
