#include "game/bubblegum/islands/ItemPileManager.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace Game::Pelodrin::ItemPiles {

DESCRIBE(ItemPileManager::ItemPileSpawnData::ItemReward) {
    NEEDED(itemSO)
    FIELDS(amount)
}
DESCRIBE(ItemPileManager::ItemPileSpawnData) {
    NEEDED(spawnPoint, itemPilePrototype)
    FIELDS(itemRewards, customRespawnTime, useCustomRespawnTime)
}
DESCRIBE(ItemPileManager) {
    NEEDED(itemPileContainer)
    FIELDS(itemPileSpawns, itemRewards)
}

void ItemPileManager::onFirstFrame() {
    for (const ItemPileSpawnData& spawn : itemPileSpawns) Spawn(spawn);
}

void ItemPileManager::Spawn(const ItemPileSpawnData& spawn) {
    Ref<SceneObject> object = World::instantiate(spawn.itemPilePrototype, spawn.spawnPoint->position(),
                                                 spawn.spawnPoint->rotation(), itemPileContainer);
    Ref<ItemPileGameLogic> pile = object->get<ItemPileGameLogic>();
    if (!pile) return logError(format("'{}' is no item pile", object->name()));
    Items::ItemAmounts items;
    for (auto& [item, amount] : spawn.itemRewards.empty() ? itemRewards : spawn.itemRewards) items[item] = amount;
    const vec3 place = spawn.spawnPoint->position();
    logInfo(format("Spawned item pile at ({}, {}, {}) with {} item types", place.x, place.y, place.z, items.size()));
    pile->SetItemsToGive(std::move(items));
    if (spawn.useCustomRespawnTime) pile->SetRespawnTime(spawn.customRespawnTime);
}

} // namespace Game::Pelodrin::ItemPiles
