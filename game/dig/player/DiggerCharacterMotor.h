// Walks, turns and drops a digger. The jetpack and the ground decide how fast it rises or falls.
#pragma once
#include "engine/scene/Component.h"
#include "game/dig/player/Leap.h"
#include "game/dig/player/WayOut.h"

class Camera;
class CapsuleMover;

namespace DiggerMode::Character::Movement {

class FlyController;
class IDigController;

class DiggerCharacterMotor : public Component {
    COMPONENT(DiggerCharacterMotor, Component)
public:
    Event<> OnGrounded; // Velocity() still tells how hard the landing was
    Event<> OnAirborne;
    Event<> OnNearGround; // at the end of his first long fall
    Event<> OnStartMoving, OnStopMoving;

    // One frame of walking: x is right and y ahead, as the camera sees it or else along the axes of the world.
    void Move(vec2 input, bool useCamera);
    void SetYVelocity(float metresPerSecond) { velocity = metresPerSecond, leap.reset(); }
    void Jump(float metres) { SetYVelocity(std::sqrt(-2 * gravity * metres)); } // so high
    void ForceResetYVelocity() { SetYVelocity(0); }
    void ForceResetAllVelocity() { ForceResetYVelocity(); }
    void ForgetCameraSwing() { cameraSwing = 0; } // "ahead" is where the player chose to look, at once
    // Legs and gravity rest meanwhile. The player's next step ends it.
    void Begin(const Leap& way) { leap = way, leapt = 0; }
    bool IsLeaping() const { return leap.has_value(); }

    vec3 Velocity() const { return {0, velocity, 0}; }       // without the walking
    vec3 LastMoveDirection() const { return moveDirection; } // of length 1 over the ground, or zero
    float CurrentMoveSpeed() const { return currentMoveSpeed; }
    float StoppedFor() const { return stoppedFor; } // seconds that he has walked against something and got no further
    float GetNormalizedSpeed() const { return moveSpeed > 0 ? clamp01(currentMoveSpeed / moveSpeed) : 0; }
    bool IsMoving() const { return isMoving; }
    bool IsFlying() const;
    bool IsDigging() const;

    bool IsGrounded() const { return isGrounded; }
    bool JustLanded() const { return isGrounded && !wasGrounded; }
    bool JustLeftGround() const { return wasGrounded && !isGrounded; }
    bool IsFastFalling() const { return velocity < fastFallThreshold; }
    bool IsFalling() const { return !isGrounded && IsFastFalling(); }

    // Given, and not called by the game yet
    float CurrentSpeed() const { return currentMoveSpeed; } // over the ground
    void SetRotationSpeed(float pace) { rotationSpeed = std::max(0.f, pace); }
    void SetAirControlMultiplier(float part) { airControlMultiplier = clamp01(part); }
    vec3 MoveDirection() const { return LastMoveDirection(); }
    bool IsRising() const { return !isGrounded && velocity > 0; }
    bool WasGrounded() const { return wasGrounded; } // in the frame before
    bool IsNearGround() const { return isNearGround; }
    void SetMoveSpeed(float metresPerSecond) { moveSpeed = std::max(0.f, metresPerSecond); }

private:
    void onCreate() override;
    void onFrame() override;
    float Ahead(const Camera& camera, bool isSteered);
    void Fall(float dt);
    vec3 WayUp();
    void GoOnLeaping(float dt);
    void LookForGround();
    void NoticeWalls(float dt);

    float moveSpeed = 5;          // metres a second
    float gravity = -20;          // metres a second, each second
    float rotationSpeed = 10;     // the larger, the sooner it looks where it goes
    float fastFallThreshold = -8; // metres a second
    float airControlMultiplier = 0.6f;
    LayerMask groundLayerMask{~0u};
    float groundDetectionOffset = 0.1f, groundCheckDistance = 0.3f; // metres: where he looks for it, and how far down

    Ref<CapsuleMover> controller;
    Ref<FlyController> flyController;
    Ref<IDigController> digController;
    float velocity = 0;    // upwards
    float cameraSwing = 0; // degrees by which "ahead" lies beside the heading that the player chose
    vec3 moveDirection{0};
    float currentMoveSpeed = 0;
    vec3 before{0};       // where he was in the last frame
    float stoppedFor = 0; // seconds
    bool isMoving = false, isGrounded = false, wasGrounded = false;
    bool isNearGround = false, nearGroundTriggered = false;
    std::optional<Leap> leap;
    float leapt = 0; // part of it
    WayOut wayOut;
    std::optional<float> roof; // its height, while he is led round it
    std::optional<vec3> goal;  // on the way
};

} // namespace DiggerMode::Character::Movement
