/*
 * Gathers motion from the motor, the ladder, the stick and the state machine, and hands it to the
 * character animator each frame. Speed, vertical velocity and climb speed are smoothed on the way,
 * while the flags go through as they are. NearGround does not come from the frame but from events:
 * the motor sets it, and a landing or the start of a climb clears it.
 */
#include "game/tower/climber/CharacterAnimationIntegrator.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/tower/climber/CharacterAnimationController.h"
#include "game/tower/climber/CharacterAnimationStateMachine.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/InputProviders.h"

namespace RiridAzaDuvu::Character::Animation {

DESCRIBE(CharacterAnimationIntegrator) {
    FIELDS(speedSmoothTime, velocitySmoothTime, climbSpeedSmoothTime)
    OPERATIONS(ForceUpdateParameters, ResetSmoothingValues, UpdateInputProvider, ManualTriggerNearGround,
               ResetNearGround, TriggerAnimation)
}

void CharacterAnimationIntegrator::onCreate() {
    characterAnimator = get<ICharacterAnimator>();
    motor = get<Movement::CharacterMotor>();
    climbController = get<Movement::ClimbController>();
    stateMachine = get<CharacterAnimationStateMachine>();
    UpdateInputProvider();
    if (!characterAnimator || !motor || !climbController || !stateMachine)
        return logError("CharacterAnimationIntegrator requires an ICharacterAnimator, a CharacterMotor, a "
                        "ClimbController and a CharacterAnimationStateMachine on " +
                        object().name());
    motor->OnNearGround.add(this, &Self::ManualTriggerNearGround);
    motor->OnLanded.add(this, [this](bool) { ResetNearGround(); });
    // A fall that ends on the ladder may have no landing to clear the flag.
    climbController->OnClimbStart.add(this, &Self::ResetNearGround);
}

// The provider with auto climb goes first, so that arms and legs also move when the player has let
// go of the stick. Call it again when the providers on the object change.
void CharacterAnimationIntegrator::UpdateInputProvider() {
    inputProvider = get<Movement::AutoClimbInputProvider>();
    if (!inputProvider) inputProvider = get<Movement::IInputProvider>();
}

// The stick speaks first: legs start before the body has gone anywhere.
float CharacterAnimationIntegrator::WishedSpeed() const {
    const float pushed = inputProvider ? glm::length(inputProvider->GetMovementInput()) : 0;
    // The stick is cut to 1: pushed to (1, 1) it has length 1.41. With the stick at 0.8 and the
    // body at 0.3 the result is 0.8; with the stick free and the body still at 0.4 it is 0.4.
    return std::max(std::min(1.f, pushed), motor->GetNormalizedSpeed());
}

void CharacterAnimationIntegrator::onFrame() {
    // When onCreate finds a part missing it only logs, and the component stays on, so each frame
    // has to ask again.
    if (!characterAnimator || !motor || !climbController || !stateMachine) return;
    const float dt = gameClock.deltaTime;
    // Besides the smoothed value, damp needs its rate of change from the frame before, so each of
    // the three has a velocity of its own.
    smoothedSpeed = damp(smoothedSpeed, WishedSpeed(), speedVelocity, speedSmoothTime, dt);
    characterAnimator->SetSpeed(smoothedSpeed);
    smoothedVerticalVelocity =
        damp(smoothedVerticalVelocity, motor->Velocity().y, verticalVelocityVelocity, velocitySmoothTime, dt);
    characterAnimator->SetVerticalVelocity(smoothedVerticalVelocity);
    const bool isClimbing = climbController->IsClimbing();
    // With the stick at 1 and a multiplier of 1.5, the ladder is asked for the animation speed of
    // 1.5, so quick climbers also move their limbs to match.
    const float input = inputProvider ? inputProvider->GetClimbInput() * climbController->CurrentSpeedMultiplier() : 0;
    // Off the ladder it falls to 0 at once, so the next climb starts from rest and not from the
    // end of the last one.
    smoothedClimbSpeed = isClimbing ? damp(smoothedClimbSpeed, climbController->GetClimbAnimationSpeed(input),
                                           climbSpeedVelocity, climbSpeedSmoothTime, dt)
                                    : 0;
    characterAnimator->SetIsClimbing(isClimbing);
    characterAnimator->SetClimbSpeed(smoothedClimbSpeed);
    characterAnimator->SetIsJumping(stateMachine->IsAirState());
}

// The rates are cleared with the values; otherwise the next frame would carry the old swing on.
void CharacterAnimationIntegrator::ResetSmoothingValues() {
    smoothedSpeed = smoothedVerticalVelocity = smoothedClimbSpeed = 0;
    speedVelocity = verticalVelocityVelocity = climbSpeedVelocity = 0;
}

// Asks the motor itself, so it can differ from the animator's flag, which the two methods below
// set by hand.
bool CharacterAnimationIntegrator::IsNearGround() const { return motor && motor->IsNearGround(); }
void CharacterAnimationIntegrator::ManualTriggerNearGround() { characterAnimator->SetNearGround(true); }
void CharacterAnimationIntegrator::ResetNearGround() { characterAnimator->SetNearGround(false); }

void CharacterAnimationIntegrator::TriggerAnimation(const std::string& trigger) {
    characterAnimator->TriggerAnimation(trigger);
}
bool CharacterAnimationIntegrator::IsPlayingAnimation(const std::string& state, int layer) {
    return characterAnimator->IsAnimationPlaying(state, layer);
}
float CharacterAnimationIntegrator::GetCurrentAnimationLength(int layer) {
    return characterAnimator->GetCurrentAnimationLength(layer);
}

} // namespace RiridAzaDuvu::Character::Animation
