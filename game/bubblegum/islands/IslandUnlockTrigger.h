// Whoever comes into it has reached its island. It acts once, then it is switched off.
#pragma once
#include "engine/physics/Collider.h"
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::Island {

class IslandUnlockTrigger : public Component, public TriggerListener {
    COMPONENT(IslandUnlockTrigger, Component)
    void onTriggerEnter(Ref<Collider> other) override;

    Ref<Items::ItemSO> islandSO;
};

} // namespace Game::Pelodrin::Island
