// A hand at the chewing button, for whoever has begun to fill his balloon and stops.
#pragma once
#include "game/bubblegum/character/CharacterManager.h"
#include "game/hub/lessons/HandHint.h"

namespace Game::Pelodrin::Chewing {

class ChewHint : public HandHint {
    COMPONENT(ChewHint, HandHint)
    bool IsTime() const override;

    Ref<PhysicsCharacterController::CharacterManager> hero;
};

} // namespace Game::Pelodrin::Chewing
