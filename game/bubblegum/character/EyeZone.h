// A volume with a view of its own, for who flies through it.
#pragma once
#include "engine/physics/Collider.h"
#include "game/bubblegum/character/ThirdPersonCameraController.h"

namespace Game::Pelodrin::PhysicsCharacterController {

class EyeZone : public Component, public TriggerListener {
    COMPONENT(EyeZone, Component)
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
    static Ref<ThirdPersonCameraController> Eye(Ref<Collider> of); // the player's; nobody else has one

    EyeView view;
};

} // namespace Game::Pelodrin::PhysicsCharacterController
