/*
 * Puts a tower's coin and climbing multipliers into the values shared by all who climb. A remote
 * number for the tower's ID goes before the one in its asset.
 */
#include "game/tower/worlds/MRV_World_Config.h"

#include "engine/base/StaticBus.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(MRV_World_Config) { FIELDS(climbMultiplier) }
DESCRIBE(Factory_MRV_World) { FIELDS(_configs, _selectionPopup, _selectionHome) }

// Missing, zero, negative, infinite and NaN entries all fall back to the given value: with 1 as
// fallback, 1.5 from afar gives 1.5, but 0 gives 1.
static double fromAfar(const std::map<int, float>& multipliers, int world, double otherwise) {
    auto found = multipliers.find(world);
    return found != multipliers.end() && std::isfinite(found->second) && found->second > 0 ? found->second : otherwise;
}

void MRV_World_Config::Prepare() const {
    const RemoteConfig& remote = RemoteConfig::CONFIG();
    MRV_Static::MapCoinMultiplier.setValue(fromAfar(remote.ClimbCoinMapConfig.coinMultiplier, ID, coinMultiplier));
    MRV_Static::MapClimbSpeedMultiplier.setValue(
        fromAfar(remote.ClimbSpeedMapConfig.climbSpeedMultiplier, ID, climbMultiplier));
}

void MRV_World_Config::TellBest() const { StaticBus<Event_MRV_World_Best>::Post(); }
