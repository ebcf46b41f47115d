#include "game/bubblegum/islands/ItemPileCollector.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::ItemPiles {

DESCRIBE(ItemPileCollector) { FIELDS(onItemCollected) }

void ItemPileCollector::CollectItemPile(Ref<ItemPileGameLogic> pile) {
    auto data = PlayerData::PlayerDataManager::Instance();
    if (!data) return;
    std::vector<std::pair<Ref<Items::ItemSO>, int64_t>> found;
    for (auto& [item, amount] : pile->ItemsToGive())
        found.emplace_back(item, data->CalculateBuffedAmount(item, amount));
    if (!found.empty()) onItemCollected(found[0].first, found[0].second);
    for (auto& [item, amount] : found) data->AddToInventory(item, amount);
    pile->CollectItemPile();
}

} // namespace Game::Pelodrin::ItemPiles
