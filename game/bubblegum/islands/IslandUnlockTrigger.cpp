#include "game/bubblegum/islands/IslandUnlockTrigger.h"

#include "game/bubblegum/character/CharacterManager.h"
#include "game/bubblegum/islands/IslandDataManager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(IslandUnlockTrigger) { NEEDED(islandSO, net) }

void IslandUnlockTrigger::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() != "Player") return;
    const Ref<IslandDataManager> islands = IslandDataManager::Instance();
    if (islands->IsIslandUnlocked(islandSO->ID()))
        net->setActive(false);
    else
        HoldUntilHeStands(net, other->get<PhysicsCharacterController::CharacterManager>()).forget();
    islands->UnlockIsland(islandSO);
    islands->SaveIslandData(); // too dear to be lost, whatever happens to the game
    object().setActive(false);
}

Task<> IslandUnlockTrigger::HoldUntilHeStands(Ref<SceneObject> net,
                                              Ref<PhysicsCharacterController::CharacterManager> player) {
    co_await until([player] { return !player || (player->GetGrounded() && !player->IsRunning()); });
    if (net) net->setActive(false);
}

} // namespace Game::Pelodrin::Island
