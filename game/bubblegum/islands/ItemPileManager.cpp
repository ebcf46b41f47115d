/*
 * Puts an island's piles into the world and keeps a list of them, by which they are respawned or
 * taken away again. A spawn record goes through Spawn, which picks the rewards, to Place, which
 * makes the object and lists its pile; AddSpawnPoint goes to Place directly, with items of its
 * own. The records stay when piles go, and the first frame lays out the island from them.
 */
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
    FIELDS(itemPileContainer, itemPileSpawns, itemRewards, defaultRespawnTime)
    OPERATIONS(ForceRespawnAll, RemoveItemPile)
}

// The list is swapped for an empty one first, so the loop walks over its own copy; piles that are
// already gone are skipped.
void ItemPileManager::RemoveAll() {
    for (const Ref<ItemPileGameLogic>& pile : std::exchange(_spawnedItemPiles, {}))
        if (pile) World::destroy(&pile->object());
}
void ItemPileManager::onFirstFrame() {
    RemoveAll(); // those that were added before have a point by now
    for (const ItemPileSpawnData& spawn : itemPileSpawns) Spawn(spawn);
}

Items::ItemAmounts ItemPileManager::ItemPileSpawnData::GetItemsDictionary() const {
    Items::ItemAmounts items;
    // An item that is named twice counts once, with its last amount: 2 and then 3 give 3, not 5.
    for (auto& [item, amount] : itemRewards) items[item] = amount;
    return items;
}

void ItemPileManager::Spawn(const ItemPileSpawnData& spawn) {
    // Lends its rewards only: the point and the template still come from `spawn`.
    const ItemPileSpawnData usual{.itemRewards = itemRewards};
    Ref<ItemPileGameLogic> pile = Place(spawn, (spawn.itemRewards.empty() ? usual : spawn).GetItemsDictionary());
    if (pile && spawn.useCustomRespawnTime) pile->SetRespawnTime(spawn.customRespawnTime);
}

Ref<ItemPileGameLogic> ItemPileManager::Place(const ItemPileSpawnData& spawn, Items::ItemAmounts items) {
    const vec3 place = spawn.spawnPoint->position();
    Ref<SceneObject> object =
        World::instantiate(spawn.itemPilePrototype, place, spawn.spawnPoint->rotation(), itemPileContainer);
    Ref<ItemPileGameLogic> pile = object->get<ItemPileGameLogic>();
    if (!pile) {
        logError(format("'{}' is no item pile", object->name()));
        return nullptr;
    }
    // Stands before the move below, as `items` can't be counted on after it.
    logInfo(format("Spawned item pile at ({}, {}, {}) with {} item types", place.x, place.y, place.z, items.size()));
    pile->SetItemsToGive(std::move(items));
    _spawnedItemPiles.push_back(pile);
    return pile;
}

void ItemPileManager::ForceRespawnAll() {
    for (const Ref<ItemPileGameLogic>& pile : _spawnedItemPiles)
        if (pile) pile->ForceRespawn();
}

void ItemPileManager::AddSpawnPoint(Ref<SceneObject> spawnPoint, Ref<Template> itemPilePrototype,
                                    Items::ItemAmounts items, float respawnTime) {
    // 12 is kept as a custom time; with 0 or less the default is stored and the flag stays off.
    const bool isCustom = respawnTime > 0;
    itemPileSpawns.push_back({.spawnPoint = spawnPoint,
                              .itemPilePrototype = itemPilePrototype,
                              .customRespawnTime = isCustom ? respawnTime : defaultRespawnTime,
                              .useCustomRespawnTime = isCustom});
    Place(itemPileSpawns.back(), std::move(items));
}

void ItemPileManager::RemoveItemPile(Ref<ItemPileGameLogic> pile) {
    // Only a pile from the list is destroyed; its record in itemPileSpawns stays.
    if (std::erase(_spawnedItemPiles, pile)) World::destroy(&pile->object());
}

} // namespace Game::Pelodrin::ItemPiles
