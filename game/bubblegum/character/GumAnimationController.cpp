#include "game/bubblegum/character/GumAnimationController.h"

#include "engine/animation/Animator.h"
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(CharacterAnimationController) {
    NEEDED(characterManager)
    FIELDS(idleAnimation, runAnimation, jumpAnimation, fallAnimation)
}

void CharacterAnimationController::onFirstFrame() { _animator = get<Animator>(); }

void CharacterAnimationController::onFrame() { _animator->fadeTo(Pick(), 0.2f); }

const std::string& CharacterAnimationController::Pick() const {
    return characterManager->IsJumping()   ? jumpAnimation
           : characterManager->IsFalling() ? fallAnimation
           : characterManager->IsRunning() ? runAnimation
                                           : idleAnimation;
}

} // namespace Game::Pelodrin::PhysicsCharacterController
