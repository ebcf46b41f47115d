/*
 * Clears the input at the start and turns a direction in the world into one as the camera sees it.
 */
#include "game/bubblegum/character/BaseInputController.h"

#include "engine/render/world/Camera.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(BaseInputController) {
    FIELDS(changedInputToMouseAndKeyboard, changedInputToGamepad)
    OPERATIONS(OnJump, JumpEnded)
}

// Leaves isHeld as it is.
void BaseInputController::InitializeInputValues() {
    axisInput = vec2(0);
    jump = sprint = crouch = false;
}

// Takes the camera's heading out, which CharacterManager adds again when it moves; without a
// camera it counts as 0.
void BaseInputController::GoTowards(vec3 way) {
    const Ref<Camera> camera = Camera::main();
    const vec3 seen = glm::conjugate(fromEuler(0, camera ? camera->object().euler().y : 0, 0)) * way;
    axisInput = {seen.x, seen.z};
}

} // namespace Game::Pelodrin::PhysicsCharacterController
