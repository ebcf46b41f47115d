/*
 * In each frame reads stick, motor, fly controller and cooldown, and hands the animation
 * controller a smoothed picture of them. Speed and vertical velocity are damped first, and flying
 * and falling are then judged with the damped climb, so a short jolt counts for less. Digging goes
 * another way: the dig controller's events switch it on and off, and the frame's update leaves it
 * alone.
 */
#include "game/dig/player/body/DiggerAnimationIntegrator.h"

#include "engine/base/Clock.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/body/DiggerAnimationController.h"
#include "game/dig/player/dig/DigCooldownSystem.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/dig/player/input/IDiggerInputProvider.h"

namespace DiggerMode::Character::Animation {

DESCRIBE(DiggerAnimationIntegrator) {
    FIELDS(speedSmoothTime, velocitySmoothTime, flyingVelocityThreshold, fallingVelocityThreshold)
    OPERATIONS(ForceUpdateAllParameters, ResetAnimationStates)
    d.ignored("velocityThreshold", "digAnimationBlendTime"); // clips blend by their own times
}

void DiggerAnimationIntegrator::onCreate() {
    diggerAnimator = get<DiggerAnimationController>();
    inputProvider = get<Movement::IDiggerInputProvider>();
    characterMotor = get<Movement::DiggerCharacterMotor>();
    flyController = get<Movement::FlyController>();
    rest = get<Movement::DigCooldownSystem>();
    Ref<Movement::IDigController> digController = get<Movement::IDigController>();
    if (!diggerAnimator || !digController) return;
    digController->OnDigAnimationStart.add(this, [this] { diggerAnimator->SetIsDigging(true); });
    digController->OnDigSequenceComplete.add(this, [this] { diggerAnimator->SetIsDigging(false); });
}

// Switched off in the middle of a dig, he would otherwise keep swinging until the sequence's end
// is announced.
void DiggerAnimationIntegrator::onDisable() {
    if (diggerAnimator) diggerAnimator->SetIsDigging(false);
}

// The stick speaks first: legs start before the body has gone anywhere.
float DiggerAnimationIntegrator::WishedSpeed() const {
    constexpr float running = 5; // metres a second
    const float pushed = inputProvider ? glm::length(inputProvider->GetMovementInput()) : 0;
    // With the stick at rest, 2.5 metres a second give 0.5, and 5 or more give 1.
    return pushed > 0.01f ? pushed : characterMotor ? clamp01(characterMotor->CurrentMoveSpeed() / running) : 0;
}

bool DiggerAnimationIntegrator::IsCurrentlyFlying() const {
    return smoothedVerticalVelocity > flyingVelocityThreshold || (flyController && flyController->IsFlying());
}
bool DiggerAnimationIntegrator::IsCurrentlyFalling() const {
    // Without a motor he counts as off the ground; flying rules falling out, so the two are never
    // both true here.
    return !(characterMotor && characterMotor->IsGrounded()) && !IsCurrentlyFlying() &&
           smoothedVerticalVelocity < fallingVelocityThreshold;
}

DiggerAnimationIntegrator::StateInfo DiggerAnimationIntegrator::GetAnimationStateInfo() const {
    return {IsCurrentlyFlying(), IsCurrentlyFalling(), characterMotor && characterMotor->IsGrounded(),
            smoothedVerticalVelocity};
}

// The limits keep the thresholds on either side of zero: 0 for flying becomes 0.1, and 2 for
// falling becomes -0.1.
void DiggerAnimationIntegrator::SetVelocityThresholds(float flying, float falling) {
    flyingVelocityThreshold = std::max(0.1f, flying);
    fallingVelocityThreshold = std::min(-0.1f, falling);
}
void DiggerAnimationIntegrator::SetSmoothingTimes(float speed, float velocity) {
    speedSmoothTime = std::max(0.01f, speed);
    velocitySmoothTime = std::max(0.01f, velocity);
}

void DiggerAnimationIntegrator::ResetAnimationStates() {
    smoothedSpeed = smoothedVerticalVelocity = 0;
    if (diggerAnimator) diggerAnimator->ResetAllParameters();
}

// Each call moves the damping on by a frame's time, so an extra call within a frame brings the
// values nearer their goals.
void DiggerAnimationIntegrator::ForceUpdateAllParameters() {
    if (!diggerAnimator) return;
    const float rising = characterMotor ? characterMotor->Velocity().y : 0, dt = gameClock.deltaTime;
    smoothedSpeed = damp(smoothedSpeed, WishedSpeed(), speedVelocity, speedSmoothTime, dt);
    smoothedVerticalVelocity = damp(smoothedVerticalVelocity, rising, verticalVelocityVelocity, velocitySmoothTime, dt);
    diggerAnimator->ForceUpdateParameters(smoothedSpeed, smoothedVerticalVelocity, IsCurrentlyFlying(), IsInFall());
    constexpr float patience = 0.25f; // seconds that his legs run on at a wall
    diggerAnimator->SetIsLeaning(characterMotor && characterMotor->StoppedFor() > patience);
    // Sent in each frame; the controller itself notices where a new rest begins.
    diggerAnimator->SetIsResting(rest && rest->IsDigging());
}

} // namespace DiggerMode::Character::Animation
