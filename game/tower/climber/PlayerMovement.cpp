#include "game/tower/climber/PlayerMovement.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/tween/TweenSteps.h"
#include "game/tower/climber/AutoClimbController.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/IInputProvider.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(PlayerMovement) { FIELDS(climbJumpForce, climbPushDistance, pushDuration, fallMovementLockTime) }

void PlayerMovement::onCreate() {
    motor = get<CharacterMotor>();
    inputProvider = get<IInputProvider>();
    climbController = get<ClimbController>();
    autoClimbController = get<AutoClimbController>();
    if (!motor || !inputProvider || !climbController)
        logError("PlayerMovement requires a CharacterMotor, an IInputProvider and a ClimbController on " +
                 object().name());
}

bool PlayerMovement::CanMove() const { return canMove && gameClock.time > fallLockEndTime; }

void PlayerMovement::onFrame() {
    if (!motor || !inputProvider || !climbController) return;
    climbController->HandleMovementInput(inputProvider->GetMovementInput());
    if (!climbController->IsClimbing()) return Walk();
    if (inputProvider->JumpPressed()) return JumpOffLadder();
    const float wish = inputProvider->GetClimbInput();
    climbController->HandleClimbing(autoClimbController ? autoClimbController->ClimbInput(wish) : wish);
}

void PlayerMovement::Walk() {
    if (CanMove() && !motor->IsFastFalling()) {
        motor->Move(inputProvider->GetMovementInput());
        if (inputProvider->JumpPressed()) motor->Jump();
    }
    motor->ApplyGravity();
}

void PlayerMovement::JumpOffLadder() {
    const vec3 away = -climbController->LadderDirection();
    climbController->ForceExitClimbing();
    motor->SetYVelocity(climbJumpForce);
    const vec3 target = object().position() + away * climbPushDistance;
    Tween push = sequence();
    push.append(moveAxisTo(&object(), Axis::X, target.x, pushDuration, Space::World).ease(Ease::OutQuad));
    push.join(moveAxisTo(&object(), Axis::Z, target.z, pushDuration, Space::World).ease(Ease::OutQuad));
    if (away != vec3(0)) push.join(rotateTo(&object(), toEuler(lookRotation(away)), pushDuration).ease(Ease::OutQuad));
    fallLockEndTime = gameClock.time + fallMovementLockTime;
    OnClimbJump();
}

} // namespace RiridAzaDuvu::Character::Movement
