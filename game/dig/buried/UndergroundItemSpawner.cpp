/*
 * Fills a box of earth with pooled items, a few at a time. The first frame picks the config for
 * the current world, warms the pools and schedules a round; SpawnItems then draws entries and
 * places until the attempts or the room for items run out. The list spawnedItems serves both the
 * limit and the distance between items, so whatever changes it changes what the next attempt may
 * place.
 */
#include "game/dig/buried/UndergroundItemSpawner.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/dig/buried/UndergroundItem.h"
#include "game/dig/worlds/DigWorldBlock.h"

DESCRIBE(UndergroundItemSpawner) {
    FIELDS(spawnConfigs, autoLoadFromResources, spawnCenter, spawnSize, preloadPools, preloadCountPerItem,
           autoSpawnOnStart, spawnDelay, upperAreaHeight, upperAreaWeight)
    OPERATIONS(GetSpawnedItemCount, SpawnItemsAsync, ClearAllItems, ClearAndRespawnItems)
    d.within("preloadCountPerItem", 0, 100);
}

void UndergroundItemSpawner::SetRoom(const Bounds& earth) {
    object().setPosition(earth.center());
    spawnSize = earth.size();
    // Height and share go together so that things lie evenly: of 10 metres with a weight of 0.6,
    // the upper 6 metres get 60 percent.
    upperAreaHeight = spawnSize.y * upperAreaWeight;
}

void UndergroundItemSpawner::AddSpawnConfig(Ref<UndergroundItemSpawnConfig> config) {
    if (config && !std::ranges::count(spawnConfigs, config)) spawnConfigs.push_back(config);
}

void UndergroundItemSpawner::onFirstFrame() {
    // This comes first, as the pools are filled from the chosen config.
    LoadConfigForCurrentMap();
    if (!spawnConfig) return logWarning("[UndergroundItemSpawner] No spawn config available for spawning");
    if (preloadPools) PreloadItemPools();
    if (autoSpawnOnStart) delayedCall(spawnDelay, [this] { SpawnItemsAsync(); }).endWith(this);
}

void UndergroundItemSpawner::onFrame() {
    std::erase_if(spawnedItems, [](const Ref<SceneObject>& item) { return !item; });
}

void UndergroundItemSpawner::LoadConfigForCurrentMap() {
    const int map = DiggerMode::DataDigMode_World::WorldIndex().value();
    auto isForMap = [map](const Ref<UndergroundItemSpawnConfig>& config) { return config && config->mapID == map; };
    // The first match in the spawner's own list wins, and the assets are not loaded at all then.
    if (auto own = std::ranges::find_if(spawnConfigs, isForMap); own != spawnConfigs.end()) {
        spawnConfig = *own;
        return;
    }
    if (!autoLoadFromResources) return;
    for (const Ref<Asset>& asset : Asset::loadAll("config/dig/buried"))
        if (auto config = refCast<UndergroundItemSpawnConfig>(asset); !spawnConfig && isForMap(config))
            spawnConfig = config;
}

void UndergroundItemSpawner::PreloadItemPools() {
    if (std::exchange(poolsPreloaded, true)) return;
    for (const UndergroundItemEntry& entry : spawnConfig->itemEntries)
        if (entry.isEnabled) SpawnPool::Preload(entry.itemPrototype, preloadCountPerItem);
}

void UndergroundItemSpawner::ClearAndRespawnItems() {
    ClearAllItems();
    if (spawnConfig) delayedCall(0.5f, [this] { SpawnItemsAsync(); }).endWith(this);
}

void UndergroundItemSpawner::ClearAllItems() {
    // The round has to stop before the list is emptied, or it would go on adding to the new one.
    running.stop(); // what it would still bring belongs to the old round
    for (const Ref<SceneObject>& item : std::exchange(spawnedItems, {})) SpawnPool::Despawn(item);
}

void UndergroundItemSpawner::SpawnItemsAsync() {
    // Items that already lie there stay, and count towards the limit and the distances of the new
    // round.
    running.stop();
    if (!spawnConfig) return logWarning("[UndergroundItemSpawner] No spawn config available for spawning");
    if (preloadPools) PreloadItemPools();
    running = SpawnItems().handle();
}

Task<> UndergroundItemSpawner::SpawnItems() {
    // A round that brings nothing ends here, without OnSpawnCompleted.
    if (gameRandom.range(0.f, 1.f) > spawnConfig->globalSpawnChance) co_return;
    // The attempts are shared by the whole round: 4 entries with 3 each make 12, whichever entries
    // are drawn.
    const int maxAttempts = int(spawnConfig->itemEntries.size()) * spawnConfig->maxAttemptsPerItem;
    for (int attempts = 1; attempts <= maxAttempts && GetSpawnedItemCount() < spawnConfig->maxItemsOnMap; attempts++) {
        const UndergroundItemEntry* entry = spawnConfig->GetRandomItemEntry();
        // A failed draw uses up its attempt, and skips the pause below as well.
        if (!entry || !entry->CanSpawn()) continue;
        const vec3 position = GetRandomSpawnPosition();
        if (IsValidSpawnPosition(position)) SpawnItem(*entry, position);
        // The pause spreads the work over several frames. The entry is drawn again after it, so no
        // pointer into the config is kept across the wait.
        if (attempts % 3 == 0) co_await seconds(0.1);
    }
    OnSpawnCompleted();
}

vec3 UndergroundItemSpawner::GetRandomSpawnPosition() const {
    const vec3 center = (spawnCenter ? *spawnCenter : object()).position(), half = spawnSize / 2.f;
    // With the centre at height 0, a box of 10 metres and an upper area of 6, top is 5 and split
    // is -1. Upper items lie between -1 and 5, the others between -5 and -1.
    const float top = center.y + half.y, split = top - upperAreaHeight;
    const bool isUpper = gameRandom.range(0.f, 1.f) < upperAreaWeight;
    const float y = gameRandom.range(split, isUpper ? top : center.y - half.y);
    const float x = center.x + gameRandom.range(-half.x, half.x);
    return {x, y, center.z + gameRandom.range(-half.z, half.z)};
}

bool UndergroundItemSpawner::IsValidSpawnPosition(vec3 position) const {
    constexpr float minDistance = 5; // metres
    return std::ranges::none_of(spawnedItems, [&](const Ref<SceneObject>& item) {
        // Place is where the item was buried; its position would be wrong here, since ShowOnCut
        // moves it. Exactly 5 metres is far enough.
        return item && glm::distance(item->get<UndergroundItemBase>()->Place(), position) < minDistance;
    });
}

void UndergroundItemSpawner::SpawnItem(const UndergroundItemEntry& entry, vec3 position) {
    const int pitch = gameRandom.range(-15, 15), yaw = gameRandom.range(0, 360);
    const int roll = gameRandom.range(-15, 15);
    const quat rotation = fromEuler(vec3(pitch, yaw, roll));
    Ref<SceneObject> item = SpawnPool::Spawn(entry.itemPrototype, position, rotation);
    Ref<UndergroundItemBase> content = item->get<UndergroundItemBase>();
    // The roll is kept as the tilt too, because ShowOnCut sets the rotation anew from it.
    content->Bury(position, float(roll));
    content->SetConfig(entry.itemConfig);
    // The pool may hand back an object that is still listed; twice in the list, it would count
    // twice towards maxItemsOnMap.
    std::erase(spawnedItems, item); // it was found, and lies somewhere else now
    spawnedItems.push_back(item);
}
