/*
 * Raises a pile's amounts by the player's buffs, announces the first item, adds them all to the
 * inventory and then marks the pile as collected.
 */
#include "game/bubblegum/islands/ItemPileCollector.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::ItemPiles {

DESCRIBE(ItemPileCollector) { FIELDS(onItemCollected) }

// Needs the data manager to exist; CollectItemPile checks that before it calls.
Items::ItemAmounts ItemPileCollector::ApplyPetBuffsToItems(const Items::ItemAmounts& items) {
    Items::ItemAmounts more;
    for (auto& [item, amount] : items)
        more[item] = PlayerData::PlayerDataManager::Instance()->CalculateBuffedAmount(item, amount);
    return more;
}

void ItemPileCollector::CollectItemPile(Ref<ItemPileGameLogic> pile) {
    auto data = PlayerData::PlayerDataManager::Instance();
    // Returns before the pile is touched, so it stays there to be taken.
    if (!data) return;
    const Items::ItemAmounts found = ApplyPetBuffsToItems(pile->ItemsToGive());
    found.empty() ? onItemCollected(nullptr, 0) : onItemCollected(found.begin()->first, found.begin()->second);
    for (auto& [item, amount] : found) data->AddToInventory(item, amount);
    pile->CollectItemPile();
}

} // namespace Game::Pelodrin::ItemPiles
