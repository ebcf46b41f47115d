#include "game/market/rewards/WheelTable.h"

#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(WheelSlice) { FIELDS(Probablity) }
DESCRIBE(WheelWorld) { FIELDS(Map, Configs) }
DESCRIBE(WheelTable) { FIELDS(_configs, _gemCost, _spinCount) }

const std::vector<Ref<WheelSlice>>& WheelTable::Get(int world) const {
    static const std::vector<Ref<WheelSlice>> none;
    return _configs.empty() ? none : ExtensionsArray::GetClamp(_configs, world - 1).Configs;
}
