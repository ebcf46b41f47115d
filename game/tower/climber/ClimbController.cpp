/*
 * Takes a climber onto a ladder, moves him along it and lets him off again. The zone calls say
 * whether a ladder is in reach and which way it lies; pushes, a direct start and a jump off then
 * go through SetClimbingState, which alone changes the climbing flag and tells the listeners.
 * HandleClimbing moves him at a speed made in two stages: a capped base from energies and world,
 * times a multiplier that ClimbFatigueSystem lowers. A forced exit starts a cooldown in which
 * input begins no climb.
 */
#include "game/tower/climber/ClimbController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/ui/UINotificationText.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/worlds/MRV_Static.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(ClimbController) {
    FIELDS(baseClimbSpeed, maxClimbSpeed, wingEnergy, skinEnergy, climbCooldown, climbJumpForce, climbPushDistance,
           pushDuration, climbInputThreshold, climbExitThreshold, animSpeedOffset, minAnimationSpeed, maxAnimationSpeed,
           useSpeedBasedAnimation)
    OPERATIONS(IsClimbing, ClimbSpeed, TryStartClimb, ForceExitClimbing, RecalculateBaseSpeed, SetSpeedMultiplier,
               SetClimbSpeed, SetClimbCooldown, SetUseSpeedBasedAnimation)
}

void ClimbController::onCreate() {
    controller = get<CapsuleMover>();
    motor = get<CharacterMotor>();
    if (!controller || !motor)
        logError("ClimbController requires a CapsuleMover and a CharacterMotor on " + object().name());
    MRV_Static::MapClimbSpeedMultiplier.eventValueChanged.add(this, &Self::RecalculateBaseSpeed);
    RecalculateBaseSpeed();
}

void ClimbController::RecalculateBaseSpeed() {
    const float raw =
        (baseClimbSpeed + float(wingEnergy + skinEnergy) / 9) * float(MRV_Static::MapClimbSpeedMultiplier.value());
    baseCalculatedSpeed = std::min(maxClimbSpeed, raw);
    animSpeed = baseClimbSpeed > 0 ? std::max(1.f, raw / baseClimbSpeed * animSpeedOffset) : 1;
    SetSpeedMultiplier(currentSpeedMultiplier);
}
void ClimbController::SetSpeedMultiplier(float multiplier) {
    currentSpeedMultiplier = std::max(0.f, multiplier);
    climbSpeed = baseCalculatedSpeed * currentSpeedMultiplier;
}

float ClimbController::GetClimbAnimationSpeed(float climbInput) const {
    if (!isClimbing || climbInput == 0) return 0;
    return std::clamp(animSpeed * climbInput, minAnimationSpeed, maxAnimationSpeed);
}
void ClimbController::SetAnimationSpeedParameters(float min, float max) {
    minAnimationSpeed = std::max(0.1f, min);
    // The gap keeps the upper bound above the lower one, as std::clamp needs.
    maxAnimationSpeed = std::max(minAnimationSpeed + 0.1f, max);
}

float ClimbController::GetClimbCooldownRemaining() const {
    return std::max(0.f, climbCooldown - float(gameClock.time - lastJumpOffTime));
}
bool ClimbController::CanExitClimbing() const { return isClimbing && controller && controller->grounded(); }

void ClimbController::SetInLadderZone(bool inZone, vec3 ladderDir, LadderType type) {
    const vec3 flat = ladderDir * vec3(1, 0, 1);
    // A direction with no part over the ground becomes zero, not the NaN that normalizing it would
    // give.
    ladderDirection = glm::length(flat) > 1e-5f ? glm::normalize(flat) : vec3(0);
    currentLadderType = type;
    if (std::exchange(isInLadderZone, inZone) != inZone) OnLadderZoneChanged(inZone);
    if (!inZone) SetClimbingState(false);
}
void ClimbController::SetInLadderZoneWithPositioning(bool inZone, vec3 ladderDir, LadderType type,
                                                     vec3 optimalPosition) {
    SetInLadderZone(inZone, ladderDir, type);
    if (inZone && optimalPosition != vec3(0)) GlideTo(optimalPosition);
}

void ClimbController::GlideTo(vec3 place) {
    const vec3 way = (place - object().position()) * vec3(1, 0, 1);
    // Each step moves him by the share added since the last: from 0.25 to 0.4 it is 0.15 of the
    // way. He can climb meanwhile, since height is left out.
    tween(numberTo(this, 0, 1, 0.2f, [this, way, done = 0.f](float part) mutable {
              if (controller) controller->move(way * (part - std::exchange(done, part)));
          }).ease(Ease::Linear));
}

void ClimbController::HandleMovementInput(vec2 moveInput) {
    _moveInput = moveInput;
    // The input is kept even when nothing can be climbed, for ClimberCamera reads it while he
    // runs.
    if (!isInLadderZone || IsInCooldown() || !controller) return;
    if (moveInput.y > climbInputThreshold) SetClimbingState(true);
    if (moveInput.y < climbExitThreshold && CanExitClimbing()) SetClimbingState(false);
}
void ClimbController::TryStartClimb() {
    if (CanStartClimbing()) SetClimbingState(true);
}

void ClimbController::HandleClimbing(float verticalInput) {
    if (!isClimbing || !controller || !motor) return;
    isActivelyClimbing = verticalInput != 0;
    controller->move(axisUp * (climbSpeed * verticalInput * gameClock.deltaTime));
    motor->ForceResetYVelocity();
    if (verticalInput < climbExitThreshold && CanExitClimbing()) SetClimbingState(false);
}

void ClimbController::ForceExitClimbing() {
    SetClimbingState(false);
    lastJumpOffTime = gameClock.time;
    if (motor) motor->ForceResetYVelocity();
    OnForceExit();
}

void ClimbController::JumpOff() {
    const vec3 away = -ladderDirection;
    ForceExitClimbing();
    // Comes after the forced exit, which clears the vertical velocity and would take the jump
    // away.
    if (motor) motor->JumpWithCustomForce(climbJumpForce);
    LerpMove(object().position() + away * climbPushDistance);
    // Over the shoulder that the eye sees him from.
    if (away != vec3(0)) tween(rotateTo(&object(), {0, 180, 0}, pushDuration, TurnKind::OwnAxes).ease(Ease::OutQuad));
}
// Only X and Z are driven, both at once, so the height is left to the jump.
void ClimbController::LerpMove(vec3 place) {
    Tween push = sequence();
    push.append(moveAxisTo(&object(), Axis::X, place.x, pushDuration, Space::World).ease(Ease::OutQuad));
    push.join(moveAxisTo(&object(), Axis::Z, place.z, pushDuration, Space::World).ease(Ease::OutQuad));
}

// Asked for the state he is already in, it does nothing, so each change is told once. The flag is
// set before the events, and OnClimbStart or OnClimbEnd comes before OnClimbingStateChanged.
void ClimbController::SetClimbingState(bool climbing) {
    if (std::exchange(isClimbing, climbing) == climbing) return;
    if (motor) motor->ForceResetYVelocity();
    isActivelyClimbing = false;
    if (climbing) {
        if (ladderDirection != vec3(0)) object().setRotation(lookRotation(ladderDirection));
        _hasJustClimbed = true;
        OnClimbStart();
        if (object().tag() == "Player" && baseCalculatedSpeed <= 1) UINotificationText::Push("You are too slow!");
    } else
        OnClimbEnd();
    OnClimbingStateChanged(climbing);
}

} // namespace RiridAzaDuvu::Character::Movement
