// A hand at the chewing button, for whoever knows it, rests, and has room in his balloon.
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
