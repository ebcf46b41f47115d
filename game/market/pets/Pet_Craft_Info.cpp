/*
 * Finds the craft entry for a level; an empty table gives the defaults. Level 5 of three entries
 * asks for index 4 and gets index 2.
 */
#include "game/market/pets/Pet_Craft_Info.h"

#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(Pet_Craft_Info) { FIELDS(PetScale, Icon, _extendPercent) }

Pet_Craft_Info Pet_Craft_Info::of(const std::vector<Pet_Craft_Info>& crafts, int level) {
    return level > 0 && !crafts.empty() ? ExtensionsArray::GetClamp(crafts, level - 1) : Pet_Craft_Info();
}
