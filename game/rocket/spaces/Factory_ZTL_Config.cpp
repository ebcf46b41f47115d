#include "game/rocket/spaces/Factory_ZTL_Config.h"

#include "engine/scene/Template.h"
#include "game/core/app/AppChance.h"
#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(ZTL_RocketConfig) {
    NEEDED(_prototype)
    FIELDS(_boost, _boostPercentNormal, _boostPercentVIP)
}
DESCRIBE(RocketField) {
    FIELDS(_rocketProbabilities, _rocketQuantityMax, _rocketStableQuantityRate, _rocketStartQuantityRate)
}
DESCRIBE(Factory_ZTL_Config) {
    NEEDED(_rockets, _sceneName)
    FIELDS(_rocketMultiplier, _minFlyHeight, _rocketStackDuration)
}

int RocketField::RandomRocket() const { return UtilsApp::RandomWithProbably(_rocketProbabilities) + 1; }
int RocketField::StableCount() const { return int(std::lrint(_rocketStableQuantityRate * float(_rocketQuantityMax))); }
int RocketField::StartCount() const { return int(std::lrint(_rocketStartQuantityRate * float(_rocketQuantityMax))); }

Ref<ZTL_RocketConfig> Factory_ZTL_Config::GetRocket(int kind) {
    return ExtensionsArray::GetClamp(all()._rockets, kind - 1);
}
