// Walks, turns and drops a digger. The jetpack and the ground decide how fast it rises or falls.
#pragma once
#include "engine/scene/Component.h"
#include "game/dig/player/Leap.h"

class Camera;
class CapsuleMover;

namespace DiggerMode::Character::Movement {

class FlyController;

class DiggerCharacterMotor : public Component {
    COMPONENT(DiggerCharacterMotor, Component)
public:
    Event<> OnGrounded; // Velocity() still tells how hard the landing was
    Event<> OnStartMoving, OnStopMoving;

    // One frame of walking: x is right and y ahead, as the camera sees it or else along the axes of the world.
    void Move(vec2 input, bool useCamera);
    void SetYVelocity(float metresPerSecond) { velocity = metresPerSecond, leap.reset(); }
    void ForceResetAllVelocity() { SetYVelocity(0); }
    void ForgetCameraSwing() { cameraSwing = 0; } // "ahead" is where the player chose to look, at once
    // Legs and gravity rest meanwhile. The player's next step ends it.
    void Begin(const Leap& way) { leap = way, leapt = 0; }
    bool IsLeaping() const { return leap.has_value(); }

    vec3 Velocity() const { return {0, velocity, 0}; }       // without the walking
    vec3 LastMoveDirection() const { return moveDirection; } // of length 1 over the ground, or zero
    float CurrentMoveSpeed() const { return currentMoveSpeed; }
    float GetNormalizedSpeed() const { return moveSpeed > 0 ? clamp01(currentMoveSpeed / moveSpeed) : 0; }
    bool IsMoving() const { return isMoving; }
    bool IsGrounded() const { return isGrounded; }
    bool IsFastFalling() const { return velocity < fastFallThreshold; }
    bool IsFalling() const { return !isGrounded && IsFastFalling(); }

private:
    void onCreate() override;
    void onFrame() override;
    float Ahead(const Camera& camera, bool isSteered);
    void Fall(float dt);
    void GoOnLeaping(float dt);

    float moveSpeed = 5;          // metres a second
    float gravity = -20;          // metres a second, each second
    float rotationSpeed = 10;     // the larger, the sooner it looks where it goes
    float fastFallThreshold = -8; // metres a second
    float airControlMultiplier = 0.6f;

    Ref<CapsuleMover> controller;
    Ref<FlyController> flyController;
    float velocity = 0;    // upwards
    float cameraSwing = 0; // degrees by which "ahead" lies beside the heading that the player chose
    vec3 moveDirection{0};
    float currentMoveSpeed = 0;
    bool isMoving = false, isGrounded = false;
    std::optional<Leap> leap;
    float leapt = 0; // part of it
};

} // namespace DiggerMode::Character::Movement
