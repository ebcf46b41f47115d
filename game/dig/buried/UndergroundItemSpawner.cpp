#include "game/dig/buried/UndergroundItemSpawner.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/dig/buried/UndergroundItem.h"
#include "game/dig/worlds/WorldBlock.h"

DESCRIBE(UndergroundItemSpawner) {
    FIELDS(spawnConfigs, spawnSize, upperAreaHeight, upperAreaWeight, spawnDelay, preloadCountPerItem, digger,
           belowDigger)
    OPERATIONS(GetSpawnedItemCount)
}

void UndergroundItemSpawner::onFirstFrame() {
    spawnConfig = ConfigForCurrentMap();
    if (!spawnConfig) return logWarning("[UndergroundItemSpawner] No spawn config available for spawning");
    for (const UndergroundItemEntry& entry : spawnConfig->itemEntries)
        SpawnPool::Preload(entry.itemPrototype, preloadCountPerItem);
    SpawnItemsAsync(spawnDelay);
}

Ref<UndergroundItemSpawnConfig> UndergroundItemSpawner::ConfigForCurrentMap() const {
    const int map = DiggerMode::DataDigMode_World::WorldIndex().value();
    for (const Ref<UndergroundItemSpawnConfig>& config : spawnConfigs)
        if (config && config->mapID == map) return config;
    for (const Ref<Asset>& asset : Asset::loadAll("config/dig/buried"))
        if (auto config = refCast<UndergroundItemSpawnConfig>(asset); config && config->mapID == map) return config;
    return nullptr;
}

void UndergroundItemSpawner::onFrame() {
    if (!digger) return;
    const vec3 half = spawnSize / 2.f, top = digger->position() - axisUp * belowDigger;
    vec3 center = glm::clamp(top, room.min + half, room.max - half);
    center.y = std::min(top.y, room.max.y) - half.y;
    object().setPosition(center);
}

void UndergroundItemSpawner::ClearAndRespawnItems() {
    ClearAllItems();
    if (spawnConfig) SpawnItemsAsync(0.5f);
}

void UndergroundItemSpawner::ClearAllItems() {
    running.stop();
    for (const Ref<SceneObject>& item : std::exchange(spawnedItems, {})) SpawnPool::Despawn(item);
}

void UndergroundItemSpawner::SpawnItemsAsync(float delay) {
    running.stop();
    running = SpawnItems(delay).handle();
}

Task<> UndergroundItemSpawner::SpawnItems(float delay) {
    co_await seconds(delay);
    if (gameRandom.range(0.f, 1.f) > spawnConfig->globalSpawnChance) co_return;
    const int maxAttempts = int(spawnConfig->itemEntries.size()) * spawnConfig->maxAttemptsPerItem;
    const bool hasEnd = !digger; // new ground comes up below him all the time
    for (int attempts = 1; !hasEnd || attempts <= maxAttempts; attempts++) {
        if (GetSpawnedItemCount() >= spawnConfig->maxItemsOnMap) {
            if (hasEnd || spawnedItems.empty()) break;
            ForgetFarthest();
        }
        const UndergroundItemEntry* entry = spawnConfig->GetRandomItemEntry();
        if (entry && entry->itemPrototype && gameRandom.range(0.f, 1.f) <= entry->spawnChance) {
            const vec3 position = GetRandomSpawnPosition();
            if (IsValidSpawnPosition(position)) SpawnItem(*entry, position);
        }
        if (attempts % 3 == 0) co_await seconds(0.1);
    }
    OnSpawnCompleted();
}

void UndergroundItemSpawner::ForgetFarthest() {
    const auto farthest = std::ranges::max_element(spawnedItems, {}, [this](const Ref<SceneObject>& item) {
        return item ? glm::distance(item->get<UndergroundItemBase>()->Place(), digger->position()) : INFINITY;
    });
    if (*farthest) SpawnPool::Despawn(*farthest);
    spawnedItems.erase(farthest);
}

vec3 UndergroundItemSpawner::GetRandomSpawnPosition() const {
    const vec3 center = object().position(), half = spawnSize / 2.f;
    const float top = center.y + half.y, split = top - upperAreaHeight;
    const bool isUpper = gameRandom.range(0.f, 1.f) < upperAreaWeight;
    const float y = gameRandom.range(split, isUpper ? top : center.y - half.y);
    const float x = center.x + gameRandom.range(-half.x, half.x);
    return {x, y, center.z + gameRandom.range(-half.z, half.z)};
}

bool UndergroundItemSpawner::IsValidSpawnPosition(vec3 position) const {
    constexpr float minDistance = 5; // metres
    return position.y > room.min.y && std::ranges::none_of(spawnedItems, [&](const Ref<SceneObject>& item) {
               return item && glm::distance(item->get<UndergroundItemBase>()->Place(), position) < minDistance;
           });
}

void UndergroundItemSpawner::SpawnItem(const UndergroundItemEntry& entry, vec3 position) {
    const int pitch = gameRandom.range(-15, 15), yaw = gameRandom.range(0, 360);
    const int roll = gameRandom.range(-15, 15);
    const quat rotation = fromEuler(vec3(pitch, yaw, roll));
    Ref<SceneObject> item = SpawnPool::Spawn(entry.itemPrototype, position, rotation);
    Ref<UndergroundItemBase> content = item->get<UndergroundItemBase>();
    content->Bury(position, float(roll));
    content->SetConfig(entry.itemConfig);
    std::erase(spawnedItems, item); // it was found, and lies somewhere else now
    spawnedItems.push_back(item);
}
