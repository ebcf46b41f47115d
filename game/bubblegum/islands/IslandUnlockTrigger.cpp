#include "game/bubblegum/islands/IslandUnlockTrigger.h"

#include "game/bubblegum/islands/IslandDataManager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(IslandUnlockTrigger) { NEEDED(islandSO) }

void IslandUnlockTrigger::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() != "Player") return;
    IslandDataManager::Instance()->UnlockIsland(islandSO);
    object().setActive(false);
}

} // namespace Game::Pelodrin::Island
