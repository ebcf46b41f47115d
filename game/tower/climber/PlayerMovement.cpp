/*
 * Turns input into walking, jumping and climbing, once a frame. The ClimbController sees the
 * movement input first, since that may change whether he climbs; only then does the frame go to
 * the ladder or to the CharacterMotor. A jump off the ladder starts a timed lock, which keeps him
 * from walking while gravity goes on. Without motor, input or ClimbController a frame does
 * nothing.
 */
#include "game/tower/climber/PlayerMovement.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/tower/climber/AutoClimbController.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/InputProviders.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(PlayerMovement) {
    FIELDS(fallMovementLockTime, enableAutoClimb)
    OPERATIONS(JumpOffLadder, SetCanMove, SetMovementLock, ClearMovementLock, StartAutoClimb, StopAutoClimb,
               ToggleAutoClimb)
    for (const char* name : {"climbJumpForce", "climbPushDistance", "pushDuration"})
        d.also(name, std::string("ClimbController.") + name);
}

void PlayerMovement::onCreate() {
    motor = get<CharacterMotor>();
    inputProvider = get<IInputProvider>();
    climbController = get<Movement::ClimbController>();
    if (!motor || !inputProvider || !climbController)
        logError("PlayerMovement requires a CharacterMotor, an IInputProvider and a ClimbController on " +
                 object().name());
    autoClimbController = get<Movement::AutoClimbController>();
    // Without auto climb, the input found on the object stays in use. With it, that provider gives
    // way below to the one made for auto climbing, and an AutoClimbController is added if there is
    // none.
    if (!enableAutoClimb) return;
    if (!inputProvider) {
        logWarning(object().name() + " is moved by keys, as nothing else does");
        InputProviderFactory::CreateInputProvider(&object(), InputProviderFactory::InputType::Default);
    }
    if (!autoClimbController) autoClimbController = object().add<Movement::AutoClimbController>();
    inputProvider = InputProviderFactory::CreateAutoClimbInputProvider(&object());
}

// Both locks must be open: the switch of SetCanMove() and the timed one. After a jump off at 10 s
// with a lock of 1 s he moves again just after 11 s; the first value, -1, is open from the start.
bool PlayerMovement::CanMove() const { return canMove && gameClock.time > fallLockEndTime; }
void PlayerMovement::SetMovementLock(float seconds) { fallLockEndTime = gameClock.time + seconds; }

void PlayerMovement::onFrame() {
    if (!motor || !inputProvider || !climbController) return;
    const bool wasClimbing = IsClimbing();
    climbController->HandleMovementInput(inputProvider->GetMovementInput());
    // Compared within this one call, so a change that comes from elsewhere between two frames is
    // not announced here.
    if (IsClimbing() != wasClimbing) OnClimbingStateChanged(IsClimbing());
    if (!IsClimbing()) return Walk();
    if (inputProvider->JumpPressed()) return JumpOffLadder();
    climbController->HandleClimbing(inputProvider->GetClimbInput());
}

void PlayerMovement::Walk() {
    if (CanMove() && !motor->IsFastFalling()) {
        motor->Move(inputProvider->GetMovementInput());
        if (inputProvider->JumpPressed()) motor->Jump();
    }
    // Outside the condition, so that he keeps falling while he is locked or falls fast.
    motor->ApplyGravity();
}

void PlayerMovement::JumpOffLadder() {
    climbController->JumpOff();
    SetMovementLock(fallMovementLockTime);
    OnClimbJump();
    // Told here because onFrame() has already made its comparison, and the next one starts with
    // him off the ladder.
    OnClimbingStateChanged(false);
}

bool PlayerMovement::IsGrounded() const { return motor && motor->IsGrounded(); }
bool PlayerMovement::IsMoving() const { return motor && motor->IsMoving(); }
bool PlayerMovement::IsFastFalling() const { return motor && motor->IsFastFalling(); }
float PlayerMovement::GetCurrentSpeed() const { return motor ? motor->CurrentMoveSpeed() : 0; }
vec3 PlayerMovement::GetVelocity() const { return motor ? motor->Velocity() : vec3(0); }
bool PlayerMovement::IsClimbing() const { return climbController && climbController->IsClimbing(); }
bool PlayerMovement::IsInLadderZone() const { return climbController && climbController->IsInLadderZone(); }
bool PlayerMovement::IsAutoClimbing() const { return autoClimbController && autoClimbController->IsAutoClimbing(); }
bool PlayerMovement::CanStartAutoClimb() const {
    return autoClimbController && autoClimbController->CanStartAutoClimb();
}
void PlayerMovement::StartAutoClimb() {
    if (autoClimbController) autoClimbController->StartAutoClimb();
}
void PlayerMovement::StopAutoClimb() {
    if (autoClimbController) autoClimbController->StopAutoClimb();
}
void PlayerMovement::ToggleAutoClimb() {
    if (autoClimbController) autoClimbController->ToggleAutoClimb();
}

} // namespace RiridAzaDuvu::Character::Movement
