#include "game/tower/climber/PlayerMovement.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/tower/climber/AutoClimbController.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/IInputProvider.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(PlayerMovement) { FIELDS(fallMovementLockTime) }

void PlayerMovement::onCreate() {
    motor = get<CharacterMotor>();
    inputProvider = get<IInputProvider>();
    climbController = get<ClimbController>();
    autoClimbController = get<AutoClimbController>();
    if (!motor || !inputProvider || !climbController)
        logError("PlayerMovement requires a CharacterMotor, an IInputProvider and a ClimbController on " +
                 object().name());
}

bool PlayerMovement::CanMove() const { return gameClock.time > fallLockEndTime; }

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
    climbController->JumpOff();
    fallLockEndTime = gameClock.time + fallMovementLockTime;
    OnClimbJump();
}

} // namespace RiridAzaDuvu::Character::Movement
