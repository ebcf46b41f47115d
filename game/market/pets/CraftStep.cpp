/*
 * Levels count from 1: level 1 takes the first step, level 0 or an empty list a default one.
 */
#include "game/market/pets/CraftStep.h"

#include "engine/ui/Theme.h"
#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(CraftStep) { FIELDS(PetScale, Icon, _extendPercent) }

CraftStep CraftStep::of(const std::vector<CraftStep>& crafts, int level) {
    return level > 0 && !crafts.empty() ? ExtensionsArray::GetClamp(crafts, level - 1) : CraftStep();
}
