/*
 * Settles in each frame whether the climber is on the ground, rising, falling or climbing, from
 * what the motor and the ladder report. ChangeState tells listeners of a change and then has the
 * integrator refresh its parameters at once. Triggers, smoothing and clip queries are only handed
 * on to the integrator; without one they do nothing or answer zero or false.
 */
#include "game/tower/climber/CharacterAnimationStateMachine.h"

#include "engine/base/Clock.h"
#include "game/tower/climber/CharacterAnimationIntegrator.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::Animation {

DESCRIBE(CharacterAnimationStateMachine) { OPERATIONS(TriggerAnimation) }

void CharacterAnimationStateMachine::onCreate() {
    motor = get<Movement::CharacterMotor>();
    climbController = get<Movement::ClimbController>();
    animationIntegrator = get<CharacterAnimationIntegrator>();
}

void CharacterAnimationStateMachine::onFrame() {
    if (!motor || !climbController) return;
    // The first match wins: on a ladder he climbs, even if the motor still calls him grounded. In
    // the air an upward velocity of exactly 0 already counts as falling.
    ChangeState(climbController->IsClimbing() ? AnimationState::Climbing
                : motor->IsGrounded()         ? AnimationState::GroundMovement
                : motor->IsRising()           ? AnimationState::Jumping
                                              : AnimationState::Falling);
}

void CharacterAnimationStateMachine::ChangeState(AnimationState state) {
    if (state == currentState) return;
    // Listeners to the exit still find the old state in currentState; those to the enter find the
    // new one, with its time started.
    OnStateExit(currentState);
    previousState = std::exchange(currentState, state);
    stateEnterTime = gameClock.time;
    OnStateEnter(state);
    OnStateChanged(state, previousState);
    if (animationIntegrator) animationIntegrator->ForceUpdateParameters();
}

void CharacterAnimationStateMachine::ResetAnimationSmoothing() {
    if (animationIntegrator) animationIntegrator->ResetSmoothingValues();
}
vec3 CharacterAnimationStateMachine::GetAnimationValues() const {
    return animationIntegrator ? animationIntegrator->GetSmoothedValues() : vec3(0);
}

void CharacterAnimationStateMachine::TriggerAnimation(const std::string& trigger) {
    if (animationIntegrator) animationIntegrator->TriggerAnimation(trigger);
}
bool CharacterAnimationStateMachine::IsAnimationPlaying(const std::string& state, int layer) {
    return animationIntegrator && animationIntegrator->IsPlayingAnimation(state, layer);
}
float CharacterAnimationStateMachine::GetCurrentAnimationLength(int layer) {
    return animationIntegrator ? animationIntegrator->GetCurrentAnimationLength(layer) : 0;
}

float CharacterAnimationStateMachine::TimeInCurrentState() const { return float(gameClock.time - stateEnterTime); }
bool CharacterAnimationStateMachine::IsInAnyState(const std::vector<AnimationState>& states) const {
    return std::ranges::count(states, currentState);
}

} // namespace RiridAzaDuvu::Character::Animation
