// Walks, turns and drops a digger. The jetpack and the ground decide how fast it rises or falls.
#pragma once
#include "engine/scene/Component.h"

class Camera;
class CapsuleMover;

namespace DiggerMode::Character::Movement {

class FlyController;

class DiggerCharacterMotor : public Component {
    COMPONENT(DiggerCharacterMotor, Component)
public:
    Event<> OnGrounded, OnAirborne; // Velocity() still tells how hard the landing was
    Event<> OnStartMoving, OnStopMoving;
    Event<> OnNearGround; // the first time that a fast fall comes to its end

    // One frame of walking: x is right and y ahead, as the camera sees it or else along the axes of the world.
    void Move(vec2 input, bool useCamera);
    void SetYVelocity(float metresPerSecond) { velocity = metresPerSecond; }
    void ForceResetAllVelocity() { velocity = 0; }

    void SetMoveSpeed(float speed) { moveSpeed = std::max(0.f, speed); }
    void SetRotationSpeed(float speed) { rotationSpeed = std::max(0.f, speed); }
    void SetAirControlMultiplier(float factor) { airControlMultiplier = clamp01(factor); }

    vec3 Velocity() const { return {0, velocity, 0}; }       // without the walking
    vec3 LastMoveDirection() const { return moveDirection; } // of length 1 over the ground, or zero
    float CurrentMoveSpeed() const { return currentMoveSpeed; }
    float GetNormalizedSpeed() const { return moveSpeed > 0 ? clamp01(currentMoveSpeed / moveSpeed) : 0; }
    bool IsMoving() const { return isMoving; }
    bool IsGrounded() const { return isGrounded; }
    bool WasGrounded() const { return wasGrounded; } // in the frame before
    bool IsFastFalling() const { return velocity < fastFallThreshold; }
    bool IsFalling() const { return !isGrounded && IsFastFalling(); }
    bool IsRising() const { return !isGrounded && velocity > 0; }

private:
    void onCreate() override;
    void onFrame() override;
    float Ahead(const Camera& camera, bool isSteered);
    void Fall(float dt);
    void NoticeGround();

    float moveSpeed = 5;          // metres a second
    float gravity = -20;          // metres a second, each second
    float rotationSpeed = 10;     // the larger, the sooner it looks where it goes
    float fastFallThreshold = -8; // metres a second
    float airControlMultiplier = 0.6f;
    LayerMask groundLayerMask{~0u};
    float groundCheckDistance = 0.3f, groundDetectionOffset = 0.1f; // metres; for OnNearGround

    Ref<CapsuleMover> controller;
    Ref<FlyController> flyController;
    float velocity = 0;    // upwards
    float cameraSwing = 0; // degrees by which "ahead" lies beside the heading that the player chose
    vec3 moveDirection{0};
    float currentMoveSpeed = 0;
    bool isMoving = false, isGrounded = false, wasGrounded = false, nearGroundTriggered = false;
};

} // namespace DiggerMode::Character::Movement
