// Takes the piles that its owner touches; his pets find more in them.
#pragma once
#include "game/bubblegum/islands/ItemPileGameLogic.h"

namespace Game::Pelodrin::ItemPiles {

class ItemPileCollector : public Component {
    COMPONENT(ItemPileCollector, Component)
public:
    void CollectItemPile(Ref<ItemPileGameLogic> pile);

private:
    static Items::ItemAmounts ApplyPetBuffsToItems(const Items::ItemAmounts& items);

    SceneEventWith<Ref<Items::ItemSO>, int64_t> onItemCollected; // the first item, and how much of it; maybe none
};

} // namespace Game::Pelodrin::ItemPiles
