// A pile of something to run into. It grows back after a while.
#pragma once
#include "engine/physics/Collider.h"
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::ItemPiles {

class ItemPileGameLogic : public Component, public TriggerListener {
    COMPONENT(ItemPileGameLogic, Component)
public:
    const Items::ItemAmounts& ItemsToGive() const { return _itemsToGive; }
    void SetItemsToGive(Items::ItemAmounts items) { _itemsToGive = std::move(items); }
    void SetRespawnTime(float seconds) { respawnTimeInSeconds = seconds; }
    bool IsCollected() const { return _isCollected; }
    void CollectItemPile();
    void ForceRespawn(); // now, when it was collected
    Event<Ref<ItemPileGameLogic>> OnItemPileCollected;

private:
    void onTriggerEnter(Ref<Collider> other) override;
    void onFrame() override;

    Items::ItemAmounts _itemsToGive;
    float respawnTimeInSeconds = 30;
    Ref<Collider> itemCollider; // felt while there is something to take
    bool _isCollected = false;
    float _timeUntilRespawn = 0;
};

} // namespace Game::Pelodrin::ItemPiles
