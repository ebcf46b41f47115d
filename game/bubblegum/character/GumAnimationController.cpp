#include "game/bubblegum/character/GumAnimationController.h"

#include "engine/animation/Animator.h"
#include "engine/physics/RigidBody.h"
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(CharacterAnimationController) {
    NEEDED(characterManager)
    FIELDS(idleAnimation, runAnimation, jumpAnimation, fallAnimation, glideAnimation)
}

void CharacterAnimationController::onFirstFrame() { _animator = get<Animator>(); }

void CharacterAnimationController::onFrame() { _animator->fadeTo(Pick(), 0.2f); }

const std::string& CharacterAnimationController::Pick() const {
    constexpr float fast = 18; // metres a second
    return characterManager->IsJumping() ? jumpAnimation
           : characterManager->IsFalling()
               ? characterManager->get<RigidBody>()->velocity().y < -fast ? glideAnimation : fallAnimation
           : characterManager->IsRunning() ? runAnimation
                                           : idleAnimation;
}

} // namespace Game::Pelodrin::PhysicsCharacterController
