/*
 * Names the fields of slices, worlds and tables, some under a second name, and finds the slices
 * for a world.
 */
#include "game/market/rewards/WheelTable.h"

#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(WheelSlice) {
    FIELDS(Probablity)
    d.also("_type", "Type");
    d.also("_thumbnailType", "ThumbnailType");
    d.also("_value", "Value");
    d.also("_valueStr", "Value");
    d.also("_probablity", "Probablity");
}
DESCRIBE(WheelWorld) {
    FIELDS(Map, Configs)
    d.also("Space", "Map");
}
DESCRIBE(WheelTable) { FIELDS(_configs, _gemCost, _spinCount) }

const std::vector<Ref<WheelSlice>>& WheelTable::Of(int world) const {
    static const std::vector<Ref<WheelSlice>> none;
    // World 1 is at index 0; with three entries, world 5 gets index 2. The empty list is static
    // because a reference to it is returned.
    return _configs.empty() ? none : ExtensionsArray::GetClamp(_configs, world - 1).Configs;
}
