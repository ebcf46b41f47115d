#include "game/bubblegum/islands/IslandUnlockTrigger.h"

#include "game/bubblegum/islands/IslandDataManager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(IslandUnlockTrigger) { NEEDED(islandSO) }

void IslandUnlockTrigger::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() != "Player") return;
    const Ref<IslandDataManager> islands = IslandDataManager::Instance();
    islands->UnlockIsland(islandSO);
    islands->SaveIslandData(); // too dear to be lost, whatever happens to the game
    object().setActive(false);
}

} // namespace Game::Pelodrin::Island
