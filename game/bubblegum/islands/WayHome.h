// A volume around an island: whoever stands in it is led back there. What he stands on lies in it, and who falls beside
// the island looks back at it before he lands.
#pragma once
#include "engine/physics/Collider.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Island {

class WayHome : public Component, public TriggerListener {
    COMPONENT(WayHome, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;

    Ref<PhysicsCharacterController::CharacterManager> _player;
    PointerArrowInput _later; // where he was led before he left, and is again as he is back
};

} // namespace Game::Pelodrin::Island
