#include "game/bubblegum/character/BaseInputController.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(BaseInputController) {
    FIELDS(changedInputToMouseAndKeyboard, changedInputToGamepad)
    OPERATIONS(OnJump, JumpEnded)
}

void BaseInputController::InitializeInputValues() {
    axisInput = vec2(0);
    jump = sprint = crouch = false;
}

} // namespace Game::Pelodrin::PhysicsCharacterController
