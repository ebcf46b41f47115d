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
           pushDuration, climbInputThreshold, climbExitThreshold, animSpeedOffset, minAnimationSpeed, maxAnimationSpeed)
    OPERATIONS(IsClimbing, ClimbSpeed)
}

void ClimbController::onCreate() {
    controller = get<CapsuleMover>();
    motor = get<CharacterMotor>();
    if (!controller || !motor)
        logError("ClimbController requires a CapsuleMover and a CharacterMotor on " + object().name());
}

float ClimbController::RawSpeed() const {
    return (baseClimbSpeed + float(wingEnergy + skinEnergy) / 9) * float(MRV_Static::MapClimbSpeedMultiplier.value());
}
float ClimbController::BaseCalculatedSpeed() const { return std::min(maxClimbSpeed, RawSpeed()); }

float ClimbController::GetClimbAnimationSpeed() const {
    if (!IsActivelyClimbing()) return 0;
    const float pace = baseClimbSpeed > 0 ? std::max(1.f, RawSpeed() / baseClimbSpeed * animSpeedOffset) : 1;
    return std::clamp(pace * std::abs(climbInput) * currentSpeedMultiplier, minAnimationSpeed, maxAnimationSpeed);
}

bool ClimbController::IsInCooldown() const {
    return lastJumpOffTime >= 0 && gameClock.time - lastJumpOffTime < climbCooldown;
}

void ClimbController::EnterLadderZone(vec3 direction, LadderType type) {
    currentLadderType = type;
    ladderDirection = direction;
    isInLadderZone = true;
}
void ClimbController::LeaveLadderZone() {
    isInLadderZone = false;
    SetClimbingState(false);
}

void ClimbController::GlideTo(vec3 place) {
    const vec3 way = (place - object().position()) * vec3(1, 0, 1);
    tween(numberTo(this, 0, 1, 0.2f, [this, way, done = 0.f](float part) mutable {
              if (controller) controller->move(way * (part - std::exchange(done, part)));
          }).ease(Ease::Linear));
}

void ClimbController::HandleMovementInput(vec2 input) {
    if (!isInLadderZone || IsInCooldown() || !controller) return;
    if (!isClimbing && input.y > climbInputThreshold) SetClimbingState(true);
    if (isClimbing && input.y < climbExitThreshold && controller->grounded()) SetClimbingState(false);
}

void ClimbController::HandleClimbing(float input) {
    if (!isClimbing || !controller || !motor) return;
    climbInput = input;
    controller->move(axisUp * (ClimbSpeed() * input * gameClock.deltaTime));
    motor->SetYVelocity(0);
}

void ClimbController::ForceExitClimbing() {
    SetClimbingState(false);
    lastJumpOffTime = gameClock.time;
    if (motor) motor->SetYVelocity(0);
}

void ClimbController::JumpOff() {
    const vec3 away = -ladderDirection;
    ForceExitClimbing();
    if (motor) motor->SetYVelocity(climbJumpForce);
    const vec3 target = object().position() + away * climbPushDistance;
    Tween push = sequence();
    push.append(moveAxisTo(&object(), Axis::X, target.x, pushDuration, Space::World).ease(Ease::OutQuad));
    push.join(moveAxisTo(&object(), Axis::Z, target.z, pushDuration, Space::World).ease(Ease::OutQuad));
    if (away != vec3(0)) push.join(rotateTo(&object(), toEuler(lookRotation(away)), pushDuration).ease(Ease::OutQuad));
}

void ClimbController::SetClimbingState(bool climbing) {
    if (std::exchange(isClimbing, climbing) == climbing) return;
    if (motor) motor->SetYVelocity(0);
    climbInput = 0;
    if (!climbing) return OnClimbEnd();
    if (ladderDirection != vec3(0)) object().setRotation(lookRotation(ladderDirection));
    hasJustClimbed = true;
    OnClimbStart();
    if (object().tag() == "Player" && BaseCalculatedSpeed() <= 1) UINotificationText::Push("You are too slow!");
}

} // namespace RiridAzaDuvu::Character::Movement
