/*
 * Chooses what a spawner places next. An entry is first drawn by weight in GetRandomItemEntry, and
 * then has to pass its own chance in CanSpawn, so both numbers thin it out.
 */
#include "game/dig/buried/UndergroundItemSpawnConfig.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/core/app/AppChance.h"

DESCRIBE(UndergroundItemEntry) {
    FIELDS(isEnabled, itemName, itemPrototype, itemConfig, spawnWeight, spawnChance)
    d.ignored("maxInstances", "minDistanceBetween", "notes"); // the ground has limits for all
}
DESCRIBE(UndergroundItemSpawnConfig) {
    FIELDS(mapID, globalSpawnChance, maxItemsOnMap, maxAttemptsPerItem, itemEntries)
    d.within("maxItemsOnMap", 0, 10'000);
    d.within("maxAttemptsPerItem", 0, 10'000);
    d.ignored("description"); // for whoever edits it
}

bool UndergroundItemEntry::CanSpawn() const {
    // A disabled entry, or one without a prototype, fails before any number is drawn. A
    // spawnChance of 1 lets all the others pass.
    return isEnabled && itemPrototype && gameRandom.range(0.f, 1.f) <= spawnChance;
}

const UndergroundItemEntry* UndergroundItemSpawnConfig::GetRandomItemEntry() const {
    std::vector<float> weights;
    // Disabled entries get weight 0 instead of being left out, so that the drawn index also fits
    // itemEntries.
    for (const UndergroundItemEntry& entry : itemEntries)
        weights.push_back(entry.isEnabled ? std::max(0.f, entry.spawnWeight) : 0);
    const size_t drawn = size_t(UtilsApp::RandomWithProbably(weights));
    // A negative draw turns into a huge size_t and fails the first test. The pointer leads into
    // itemEntries and holds only until that list changes.
    return drawn < weights.size() && weights[drawn] > 0 ? &itemEntries[drawn] : nullptr;
}

std::vector<UndergroundItemEntry> UndergroundItemSpawnConfig::GetEnabledEntries() const {
    std::vector<UndergroundItemEntry> enabled;
    std::ranges::copy_if(itemEntries, std::back_inserter(enabled), &UndergroundItemEntry::isEnabled);
    return enabled;
}

void UndergroundItemSpawnConfig::ValidateConfiguration() const {
    if (itemEntries.empty()) return logWarning(format("[{0}] No item entries configured!", label()));
    float total = 0;
    bool isSound = true;
    for (const UndergroundItemEntry& entry : GetEnabledEntries()) {
        total += entry.spawnWeight;
        // The weight is already counted here, so a missing prototype costs the good report but
        // doesn't bring the warning about the total.
        if (entry.itemPrototype) continue;
        logError(format("[{0}] {1} has no prototype!", label(), entry.itemName));
        isSound = false;
    }
    if (total <= 0)
        logWarning(format("[{0}] Total spawn weight is 0! No items will spawn.", label()));
    else if (isSound)
        logInfo(format("[{0}] Configuration is valid! Total weight: {1}", label(), total));
}
