// What lies in the ground of one world, and how much of it.
#pragma once
#include "engine/scene/Asset.h"

class Template;

struct UndergroundItemEntry {
    RECORD(UndergroundItemEntry)
    bool isEnabled = true;
    std::string itemName = "New Item"; // for messages
    Ref<Template> itemPrototype;       // carries an UndergroundItemBase
    Ref<Asset> itemConfig;             // what each of them holds
    float spawnWeight = 1;             // its share among the others
    float spawnChance = 1;             // 0.3: three out of ten that were chosen are placed

    bool CanSpawn() const; // another answer each time
};

class UndergroundItemSpawnConfig : public Asset {
    ASSET(UndergroundItemSpawnConfig, Asset)
public:
    int mapID = 1;                  // the world's
    float globalSpawnChance = 0.1f; // that a round brings anything
    int maxItemsOnMap = 10;
    int maxAttemptsPerItem = 3; // for each entry; many fail, as things keep their distance
    std::vector<UndergroundItemEntry> itemEntries;

    const UndergroundItemEntry* GetRandomItemEntry() const; // none when nothing has any weight
    std::vector<UndergroundItemEntry> GetEnabledEntries() const;

    // Given, and not called by the game yet
    void ValidateConfiguration() const; // tells the log
};
