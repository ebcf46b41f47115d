// Moves a body that is one upright capsule: it runs, climbs steps and slopes, jumps, and falls by a gravity of its own.
// Everything happens by the step, so that a jump is the same at every frame rate.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"

class CapsuleCollider;
class RigidBody;

namespace Game::Pelodrin::PhysicsCharacterController {

class BaseInputController;

class CharacterManager : public Component {
    COMPONENT(CharacterManager, Component)
public:
    float CurrentJumpForce() const { return _currentJumpForce; } // metres a second, upwards
    void SetJumpForceToTargetHeight(float targetHeight);

    bool GetGrounded() const { return _isGrounded; }
    bool GetCrouching() const { return _isCrouch; }
    bool IsJumping() const;
    bool IsFalling() const;
    bool IsRunning() const;
    bool IsResting() const { return _isGrounded && !IsJumping() && !IsRunning(); }
    SceneObject& Model() const { return *characterModel; }
    float HeightOf(float speed) const; // metres that it rises, thrown up as fast as that
    float HighestPoint() const;        // where its middle turns round on the way up, in metres of the world

    void ForceRotation();
    void ShowFace();          // who stands turns half to the eye, where there is room, until his next step
    void ShowFaceFromRight(); // ... rather with what he holds on the left of the picture
    void ShowWholeFace();     // ... more so, with nothing at his mouth
    // The model looks where the camera does; let go, it stays as it is turned until the next step.
    void SetLockToCamera(bool lock);

    // Given, and not called by the game yet
    float GetOriginalColliderHeight() const { return _originalColliderHeight; }

private:
    void onCreate() override;
    void onStep(float dt) override;
    void AgeCoyoteTime(float dt);
    void CheckGround();
    void CheckStep();
    bool SeesStep(vec3 way) const;
    void CheckSlope();
    void CheckHold(float dt);
    void SetCrouching(bool crouching);
    void Move(float dt);
    float SlopeFactor() const;
    void Turn(float dt);
    void ReadJump();
    void ReplayBufferedJump(float dt);
    void Jump();
    void Fall();
    void TellEvents();

    vec3 Feet() const { return object().position() - axisUp * (_originalColliderHeight / 2); }
    vec3 Forward() const { return fromEuler(0, targetAngle, 0) * axisForward; }
    bool HasInput() const;
    bool HasRoom(float heading) const;
    bool HasLanded() const { return _isGrounded && !_prevIsGrounded; }
    bool IsTooSteep() const { return _currentSurfaceAngle > maxClimbableSlopeAngle && !_isTouchingStep; }
    bool CanJumpOff() const { return !IsTooSteep() || _heldFor > 0.2f; }

    LayerMask groundMask; // what can be stood on
    Ref<BaseInputController> input;

    // ---- running: metres a second, and that a second ----
    float movementSpeed = 14, sprintSpeed = 20, crouchSpeedMultiplier = 0.248f;
    float movementThreshold = 0.01f; // of the input; more than that means full speed
    float acceleration = 10, deceleration = 10;
    float crouchHeightMultiplier = 0.5f;

    // ---- jumping: seconds ----
    float maxJumpForce = 30;
    float jumpBufferTime = 0.2f; // pressed so long before landing, it still counts
    float coyoteTime = 0.2f;     // ... and so long after walking off an edge

    // ---- ground: metres and degrees ----
    float groundCheckerThreshold = 0.1f, slopeCheckerThreshold = 0.51f, stepCheckerThreshold = 0.6f;
    float maxClimbableSlopeAngle = 53.6f, maxStepHeight = 0.74f;
    bool lockOnSlope = false; // gravity only presses into a slope that can be climbed
    Curve slopeSpeedCurve{{{0, 1, 0, -0.7f / 90}, {90, 0.3f, -0.7f / 90, 0}}}; // uphill, by its angle

    // ---- falling: times the usual gravity ----
    float gravityMultiplier = 6, gravityMultiplierOnSlideChange = 3, gravityMultiplierIfUnclimbableSlope = 30;
    float maxDownwardSpeed = 200;

    // ---- what is seen ----
    Ref<SceneObject> characterCamera, characterModel;
    float characterModelRotationSmooth = 0.1f; // seconds
    Ref<SceneObject> meshCharacter, meshCharacterCrouch, headPoint;
    vec3 povNormalHeadHeight{0, 0.5f, -0.1f}, povCrouchHeadHeight{0, -0.1f, -0.1f};

    SceneEvent onJump, onLightLand, onFast, onSprint, onCrouch;
    float minimumVerticalSpeedToLightLandEvent = 0, minimumHorizontalSpeedToFastEvent = 0;

    Ref<RigidBody> _body;
    Ref<CapsuleCollider> _collider;
    float _originalColliderHeight = 0;
    float _currentJumpForce = 0;

    // What the last step found.
    bool _isGrounded = false, _prevIsGrounded = false, _isTouchingStep = false, _isCrouch = false;
    vec3 _groundNormal{0}, _prevGroundNormal{0}; // zero where there is no ground
    float _currentSurfaceAngle = 0;              // degrees; above 0 on a slope
    vec3 _heldAt{0};
    float _heldFor = 0; // seconds that he hasn't moved, also between slopes that he would slide down

    float targetAngle = 0, _turnSmoothVelocity = 0; // heading in degrees
    float _facing = 144;                            // ... from the eye's, to show his face
    bool _lockToCamera = false;
    float _currentSpeed = 0, _previousYVelocity = 0;
    bool _hasJumpBuffered = false, _hasCoyoteTime = false, _isJumpTaken = false;
    float _jumpBufferTimer = 0, _coyoteTimeCounter = 0;
};

} // namespace Game::Pelodrin::PhysicsCharacterController
