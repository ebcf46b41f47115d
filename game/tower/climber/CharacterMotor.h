// Walks, turns and drops a climber who is on no ladder. Whoever drives it calls Move and ApplyGravity in each frame.
#pragma once
#include "engine/scene/Component.h"

class CapsuleMover;

namespace RiridAzaDuvu::Character::Movement {

class ClimbController;

class CharacterMotor : public Component {
    COMPONENT(CharacterMotor, Component)
public:
    Event<bool> OnLanded; // whether a climb ended with it: on the ground, not on a ledge high up
    Event<> OnLeftGround, OnJump;
    Event<> OnNearGround; // the end of a fast fall is in sight; once a climb

    // One frame of walking: x is right and y ahead, as the camera sees it.
    void Move(vec2 input);
    void Walk(vec3 way); // over the ground of the world, in metres a second, however he is turned
    void ApplyGravity();
    void Jump();                                                // from the ground only
    void JumpWithCustomForce(float force) { velocity = force; } // metres a second, from anywhere
    void SetYVelocity(float metresPerSecond) { velocity = metresPerSecond; }
    void ForceResetYVelocity() { velocity = 0; }
    void ResetNearGroundTrigger() { isNearGround = false; }

    bool IsGrounded() const { return isGrounded; }
    bool JustLanded() const { return isGrounded && !wasGrounded; }
    bool JustLeftGround() const { return !isGrounded && wasGrounded; }
    bool IsFastFalling() const { return velocity < fastFallThreshold; } // and can't be steered
    bool IsFalling() const { return !isGrounded && IsFastFalling(); }
    bool IsRising() const { return !isGrounded && velocity > 0; }
    bool IsNearGround() const { return isNearGround && IsFastFalling(); }
    bool IsMoving() const { return currentMoveSpeed > 0.1f; }
    vec3 Velocity() const { return {0, velocity, 0}; }
    vec3 LastMoveDirection() const { return lastMoveDirection; }
    float CurrentMoveSpeed() const { return currentMoveSpeed; }
    float GetNormalizedSpeed() const { return moveSpeed > 0 ? clamp01(currentMoveSpeed / moveSpeed) : 0; }
    Ref<Movement::ClimbController> ClimbController() const;

    // Given, and not called by the game yet
    void ForceResetAllVelocity() { velocity = 0; }
    float MoveSpeed() const { return currentMoveSpeed; }
    bool WasGrounded() const { return wasGrounded; } // when that was last looked at
    bool IsGravityEnabled() const { return _isGravityEnabled; }
    void SetIsGravityEnabled(bool enabled) { _isGravityEnabled = enabled; }

private:
    void onCreate() override;
    void onFrame() override;
    void UpdateGroundState();
    void Land();

    float moveSpeed = 5; // metres a second, like all speeds
    float jumpForce = 8;
    float gravity = -20, fallGravity = -50; // metres a second, each second; the second one is added in a fast fall
    float rotationSpeed = 10;               // the larger, the sooner it looks where it goes
    float fastFallThreshold = -8;
    float groundCheckDistance = 2; // metres
    LayerMask groundLayerMask{~0u};
    float groundDetectionOffset = 0.1f; // metres above the soles, which may stand in the ground

    Ref<CapsuleMover> controller;
    float velocity = 0; // upwards
    vec3 lastMoveDirection{0};
    float currentMoveSpeed = 0;
    bool isGrounded = false, wasGrounded = false, isNearGround = false;
    bool _isGravityEnabled = true;
};

} // namespace RiridAzaDuvu::Character::Movement
