/*
 * Picks one animation state a frame from what the character manager reports, fades to it, and adds
 * tricks and poses by triggers. The highest speed of a fast rise is remembered until the rise
 * slows, and then decides whether a trick is due. That same speed, or gliding, also runs the timer
 * for the poses.
 */
#include "game/bubblegum/character/GumAnimationController.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(CharacterAnimationController) {
    NEEDED(characterManager)
    FIELDS(idleAnimation, runAnimation, jumpAnimation, fallAnimation, glideAnimation)
}

void CharacterAnimationController::onFirstFrame() { _animator = get<Animator>(); }

void CharacterAnimationController::onFrame() {
    static constexpr const char* tricks[] = {"Flips", "Spins", "Wheels"};
    const std::string& state = Pick();
    _animator->fadeTo(state, 0.2f);
    constexpr float high = 30, slow = 8; // metres a second: more than he jumps by himself; nearly at the top
    const float up = characterManager->get<RigidBody>()->velocity().y;
    // Thrown up at 40, he keeps 40 until he slows to 8 or less; the exchange then empties it, so
    // that one rise gives one trick at most.
    if (up > slow)
        _thrown = std::max(_thrown, up);
    else if (std::exchange(_thrown, 0) > high && !characterManager->GetGrounded())
        _animator->setTrigger(tricks[_flights++ % std::size(tricks)]);
    // Compares addresses, not text: by default the glide and fall states have the same name.
    PassTime(_thrown > high || &state == &glideAnimation);
}

// Seconds on end he would look the same.
void CharacterAnimationController::PassTime(bool isFarUp) {
    static constexpr const char* poses[] = {"LooksBack", "Swims", "Dashes", "Lounges"};
    constexpr float patience = 0.6f, lasts = 1.8f; // seconds
    _animator->setBool("IsFarUp", isFarUp);
    _idle = isFarUp ? _idle + gameClock.deltaTime : 0;
    if (_idle < patience) return;
    // Below zero, so the next pose takes 1.8 + 0.6 = 2.4 seconds.
    _idle = -lasts;
    _animator->setTrigger(poses[_poses++ % std::size(poses)]);
}

const std::string& CharacterAnimationController::Pick() const {
    return characterManager->IsJumping()   ? jumpAnimation
           : characterManager->IsFalling() ? IsGliding() ? glideAnimation : fallAnimation
           : characterManager->IsRunning() ? runAnimation
                                           : idleAnimation;
}

// Until shortly before he lands, on his feet.
bool CharacterAnimationController::IsGliding() const {
    constexpr float fast = 18, before = 0.3f; // metres a second; seconds
    SceneObject& body = characterManager->object();
    const float down = -characterManager->get<RigidBody>()->velocity().y;
    // Falling at 20, he glides while nothing is within 6 metres below.
    return down > fast && !Physics::castRay(body.position(), -axisUp, down * before, Physics::everything, &body);
}

} // namespace Game::Pelodrin::PhysicsCharacterController
