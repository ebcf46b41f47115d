#include "game/market/rewards/Gift.h"

#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(Gift) { FIELDS(ID, RequireMinutes, RequireSeconds) }
DESCRIBE(GiftTier) { FIELDS(WorldID, Gifts) }
DESCRIBE(GiftTable) { FIELDS(_tiers) }

const std::vector<Ref<Gift>>& GiftTable::Get(int world) const {
    static const std::vector<Ref<Gift>> none;
    return _tiers.empty() ? none : ExtensionsArray::GetClamp(_tiers, world - 1).Gifts;
}
