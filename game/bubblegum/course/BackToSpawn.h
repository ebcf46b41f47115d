// Below everything: whoever falls into it stands at the start again.
#pragma once
#include "engine/physics/Collider.h"

class OrbitRig;

namespace Game::Pelodrin::FallingRay {

class BackToSpawn : public Component, public TriggerListener {
    COMPONENT(BackToSpawn, Component)
    void onTriggerEnter(Ref<Collider> other) override;

    Ref<SceneObject> spawnPoint;
    Ref<OrbitRig> virtualCamera; // goes along with the player
};

} // namespace Game::Pelodrin::FallingRay
