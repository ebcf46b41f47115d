// Hides things in the ground of a world, not too near to each other: when the world begins, and whenever its ground is
// whole again. What was found in between stays found.
#pragma once
#include "engine/scene/Component.h"
#include "game/dig/buried/UndergroundItemSpawnConfig.h"

class UndergroundItemSpawner : public Component {
    COMPONENT(UndergroundItemSpawner, Component)
public:
    Event<> OnSpawnCompleted;

    void SetRoom(const Bounds& earth); // that things may lie in, evenly from top to bottom
    void SpawnItemsAsync();            // in place of a round that is still going on
    void ClearAndRespawnItems();       // the new ones come half a second later
    void ClearAllItems();
    // All that were placed since they were last cleared, also those that were found meanwhile.
    const std::vector<Ref<SceneObject>>& SpawnedItems() const { return spawnedItems; }
    int GetSpawnedItemCount() const { return int(spawnedItems.size()); }

    // Given, and not called by the game yet
    void AddSpawnConfig(Ref<UndergroundItemSpawnConfig> config); // for the next time that the world begins
    Ref<UndergroundItemSpawnConfig> GetCurrentSpawnConfig() const { return spawnConfig; }

private:
    void onFirstFrame() override;
    void onFrame() override;
    void LoadConfigForCurrentMap();
    void PreloadItemPools();
    Task<> SpawnItems();
    vec3 GetRandomSpawnPosition() const;
    bool IsValidSpawnPosition(vec3 position) const;
    void SpawnItem(const UndergroundItemEntry& entry, vec3 position);

    std::vector<Ref<UndergroundItemSpawnConfig>> spawnConfigs; // come before those of content
    bool autoLoadFromResources = true;                         // which are looked at otherwise
    Ref<SceneObject> spawnCenter;                              // none: this object
    vec3 spawnSize{50, 10, 50};                                // metres; a box round it
    bool preloadPools = true;
    int preloadCountPerItem = 3;
    bool autoSpawnOnStart = true;
    float spawnDelay = 1;         // seconds from the beginning
    float upperAreaHeight = 60;   // of the box's upper part ...
    float upperAreaWeight = 0.6f; // ... and the share that lies there

    Ref<UndergroundItemSpawnConfig> spawnConfig;
    std::vector<Ref<SceneObject>> spawnedItems;
    bool poolsPreloaded = false;
    TaskHandle running;
};
