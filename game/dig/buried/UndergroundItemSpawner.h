// Hides things in the ground of a world, not too near to each other: when the world begins, and whenever its ground is
// whole again. With a digger it goes along below him, so that there is always something ahead.
#pragma once
#include "engine/scene/Component.h"
#include "game/dig/buried/UndergroundItemSpawnConfig.h"

class UndergroundItemSpawner : public Component {
    COMPONENT(UndergroundItemSpawner, Component)
public:
    Event<> OnSpawnCompleted;

    void SetRoom(const Bounds& earth) { room = earth; } // that things may lie in, while it goes along
    void ClearAndRespawnItems();                        // the new ones come half a second later
    void ClearAllItems();
    // All that were placed since they were last cleared, also those that were found meanwhile.
    const std::vector<Ref<SceneObject>>& SpawnedItems() const { return spawnedItems; }
    int GetSpawnedItemCount() const { return int(spawnedItems.size()); }

private:
    void onFirstFrame() override;
    void onFrame() override;
    Ref<UndergroundItemSpawnConfig> ConfigForCurrentMap() const;
    void SpawnItemsAsync(float delay); // in place of a round that is still going on
    Task<> SpawnItems(float delay);
    void ForgetFarthest(); // from the digger, so that there is something ahead of him down to the bottom
    vec3 GetRandomSpawnPosition() const;
    bool IsValidSpawnPosition(vec3 position) const;
    void SpawnItem(const UndergroundItemEntry& entry, vec3 position);

    std::vector<Ref<UndergroundItemSpawnConfig>> spawnConfigs; // come before those of content
    vec3 spawnSize{50, 10, 50};                                // metres; a box round the object
    float upperAreaHeight = 60;                                // of its upper part ...
    float upperAreaWeight = 0.6f;                              // ... and the share that lies there
    float spawnDelay = 1;                                      // seconds from the beginning
    int preloadCountPerItem = 3;
    Ref<SceneObject> digger;
    float belowDigger = 4; // metres from his place down to the top of the box

    Bounds room{vec3(-INFINITY), vec3(INFINITY)};
    Ref<UndergroundItemSpawnConfig> spawnConfig;
    std::vector<Ref<SceneObject>> spawnedItems;
    TaskHandle running;
};
