#include "game/bubblegum/islands/ItemPileCollector.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::ItemPiles {

DESCRIBE(ItemPileCollector) { FIELDS(onItemCollected) }

void ItemPileCollector::CollectItemPile(Ref<ItemPileGameLogic> pile) {
    auto data = PlayerData::PlayerDataManager::Instance();
    if (!data) return;
    Items::ItemAmounts found;
    for (auto& [item, amount] : pile->ItemsToGive()) found[item] = data->CalculateBuffedAmount(item, amount);
    if (!found.empty()) onItemCollected(found.begin()->first, found.begin()->second);
    for (auto& [item, amount] : found) data->AddToInventory(item, amount);
    pile->CollectItemPile();
}

} // namespace Game::Pelodrin::ItemPiles
