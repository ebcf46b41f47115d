/*
 * A pile is either ready or collected: the player's touch hands it to his collector, which calls
 * back CollectItemPile, and a countdown then makes it ready again.
 */
#include "game/bubblegum/islands/ItemPileGameLogic.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/islands/ItemPileCollector.h"

namespace Game::Pelodrin::ItemPiles {

DESCRIBE(ItemPileGameLogic) {
    NEEDED(itemCollider)
    FIELDS(respawnTimeInSeconds, _itemsToGive)
    OPERATIONS(CollectItemPile, ForceRespawn)
}

void ItemPileGameLogic::onTriggerEnter(Ref<Collider> other) {
    if (_isCollected || other->object().tag() != "Player") return;
    // Without a collector on the player nothing happens and the pile stays ready.
    if (auto collector = other->get<ItemPileCollector>()) collector->CollectItemPile(this);
}

void ItemPileGameLogic::CollectItemPile() {
    if (_isCollected) return;
    _isCollected = true;
    // Each collection starts the full wait again, whatever an early ForceRespawn left over.
    _timeUntilRespawn = respawnTimeInSeconds;
    itemCollider->setEnabled(false);
    OnItemPileCollected(this);
    logInfo(format("Item pile {0} collected. Respawning in {1} seconds.", object().name(), respawnTimeInSeconds));
}

void ItemPileGameLogic::onFrame() {
    // The time runs down only while collected, as the second half isn't evaluated otherwise.
    if (_isCollected && (_timeUntilRespawn -= gameClock.deltaTime) <= 0) ForceRespawn();
}

void ItemPileGameLogic::ForceRespawn() {
    if (!_isCollected) return;
    _isCollected = false;
    itemCollider->setEnabled(true);
}

} // namespace Game::Pelodrin::ItemPiles
