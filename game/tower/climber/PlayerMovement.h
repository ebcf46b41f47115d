// Lets the player walk, jump, climb and jump off ladders.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::Movement {

class AutoClimbController;
class CharacterMotor;
class ClimbController;
class IInputProvider;

class PlayerMovement : public Component {
    COMPONENT(PlayerMovement, Component)
public:
    Event<bool> OnClimbingStateChanged; // by his own will
    Event<> OnClimbJump;

    void JumpOffLadder(); // backwards, and down

    bool CanMove() const; // and doesn't just fall from a ladder
    void SetCanMove(bool allowed) { canMove = allowed; }
    void SetMovementLock(float seconds);

    bool IsClimbing() const;

    // Given, and not called by the game yet
    void ClearMovementLock() { fallLockEndTime = -1; }
    // What his parts know; no and 0 without them.
    Ref<CharacterMotor> Motor() const { return motor; }
    bool IsGrounded() const;
    bool IsMoving() const;
    bool IsFastFalling() const;
    float GetCurrentSpeed() const; // metres a second, over the ground
    vec3 GetVelocity() const;
    Ref<Movement::ClimbController> ClimbController() const { return climbController; }
    bool IsInLadderZone() const;
    Ref<Movement::AutoClimbController> AutoClimbController() const { return autoClimbController; }
    bool IsAutoClimbing() const;
    bool CanStartAutoClimb() const;
    void StartAutoClimb();
    void StopAutoClimb();
    void ToggleAutoClimb();

private:
    void onCreate() override;
    void onFrame() override;
    void Walk();

    float fallMovementLockTime = 1; // seconds after a jump off in which nothing else can be done
    bool enableAutoClimb = true;

    Ref<CharacterMotor> motor;
    Ref<IInputProvider> inputProvider;
    Ref<Movement::ClimbController> climbController;
    Ref<Movement::AutoClimbController> autoClimbController;
    bool canMove = true;
    double fallLockEndTime = -1;
};

} // namespace RiridAzaDuvu::Character::Movement
