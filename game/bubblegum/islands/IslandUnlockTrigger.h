// Whoever comes into it has reached its island. It acts once, then it is switched off.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/task/Task.h"
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::PhysicsCharacterController {
class CharacterManager;
}

namespace Game::Pelodrin::Island {

class IslandUnlockTrigger : public Component, public TriggerListener {
    COMPONENT(IslandUnlockTrigger, Component)
    void onTriggerEnter(Ref<Collider> other) override;

    static Task<> HoldUntilHeStands(Ref<SceneObject> net, Ref<PhysicsCharacterController::CharacterManager> player);

    Ref<Items::ItemSO> islandSO;
    Ref<SceneObject> net; // catches who comes for the first time and runs on and on
};

} // namespace Game::Pelodrin::Island
