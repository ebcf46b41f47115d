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
    void Walk(vec3 way); // the same over the ground of the world, in metres a second
    void ApplyGravity();
    void Jump(); // from the ground only
    void SetYVelocity(float metresPerSecond) { velocity = metresPerSecond; }

    bool IsGrounded() const { return isGrounded; }
    bool IsFastFalling() const { return velocity < fastFallThreshold; } // and can't be steered
    bool IsNearGround() const { return isNearGround && IsFastFalling(); }
    float VelocityY() const { return velocity; }
    float GetNormalizedSpeed() const { return moveSpeed > 0 ? clamp01(currentMoveSpeed / moveSpeed) : 0; }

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

    Ref<CapsuleMover> controller;
    Ref<ClimbController> climbController;
    float velocity = 0; // upwards
    float currentMoveSpeed = 0;
    bool isGrounded = false, isNearGround = false;
};

} // namespace RiridAzaDuvu::Character::Movement
