#include "game/dig/buried/UndergroundItemSpawnConfig.h"

#include "engine/scene/Template.h"
#include "game/core/app/AppChance.h"

DESCRIBE(UndergroundItemEntry) { FIELDS(isEnabled, itemPrototype, itemConfig, spawnWeight, spawnChance) }
DESCRIBE(UndergroundItemSpawnConfig) {
    FIELDS(mapID, globalSpawnChance, maxItemsOnMap, maxAttemptsPerItem, itemEntries)
}

void UndergroundItemSpawnConfig::OnInitialize() {
    maxItemsOnMap = std::clamp(maxItemsOnMap, 0, 500);
    maxAttemptsPerItem = std::clamp(maxAttemptsPerItem, 0, 1000);
}

const UndergroundItemEntry* UndergroundItemSpawnConfig::GetRandomItemEntry() const {
    std::vector<float> weights;
    for (const UndergroundItemEntry& entry : itemEntries)
        weights.push_back(entry.isEnabled ? std::max(0.f, entry.spawnWeight) : 0);
    const size_t drawn = size_t(UtilsApp::RandomWithProbably(weights));
    return drawn < weights.size() && weights[drawn] > 0 ? &itemEntries[drawn] : nullptr;
}
