// Walks, turns, jumps and falls on the KinematicMotor beside it. Classes that build on this one add what else their
// characters can do.
#pragma once
#include "engine/physics/KinematicMotor.h"
#include "game/core/components/CachedComponent.h"

class RigidBody;

class KinematicWalker : public CachedComponent, public MotorController {
    COMPONENT(KinematicWalker, CachedComponent)
public:
    NESTED_ENUM(OrientationMethod, TowardsCamera, TowardsMovement)
    NESTED_ENUM(OrientationBonusMethod, None, TowardsGravity, TowardsGroundSlopeAndGravity)

    Ref<KinematicMotor> Motor() const { return get<KinematicMotor>(); }
    bool IsStableOnGround() const { return Motor()->ground.stable; }
    float StableMoveSpeedMax() const { return _stableMoveSpeedMax; }
    vec3 gravity() const { return _gravity; } // metres a second, each second
    float ForwardShare() const;               // of its full speed: -1 to 1
    // The stick's axes are the world's, wherever the camera looks.
    void SetUseWorldMoveInputVector(bool uses) { _useWorldMoveInputVector = uses; }
    bool UseWorldMoveInputVector() const { return _useWorldMoveInputVector; }

    float slowSpeedMultiple = 1, BoosterSpeedMultiple = 1; // on the ground
    float jumpUpSpeedMultiple = 1;
    bool isHeld = false; // stands still; in the air it falls straight down

    // ---- what the motor asks in each step, in this order ----
    virtual void BeforeCharacterUpdate(float dt) {}
    virtual void PostGroundingUpdate(float dt) {}
    virtual void UpdateRotation(quat& rotation, float dt) = 0;
    virtual void UpdateVelocity(vec3& velocity, float dt) = 0;
    virtual void AfterCharacterUpdate(float dt) {}
    bool IsColliderValidForCollisions(const Collider& other) const;

    // Given, and not called by the game yet
    Ref<RigidBody> Rigidbody() const; // none where the motor alone moves it
    float OrientationSharpness() const { return _orientationSharpness; }
    void SetOrientationSharpness(float sharpness) { _orientationSharpness = sharpness; }
    void SetGravity(vec3 gravity) { _gravity = gravity; }

protected:
    void Steer(vec2 stick, quat camera); // x right, y ahead
    void RequestJump();                  // it comes as soon as it can, or not at all

    void Turn(quat& rotation, float dt);
    // True when a jump begins with it.
    bool Move(vec3& velocity, float dt);
    void StandStill(vec3& velocity, float dt) const; // or fall straight down
    void CountTimes(float dt);                       // after each step in which it could jump

    vec3 _moveInputVector{0}, _lookInputVector{0}; // in the world
    quat _cameraPlanerRotation = noRotation;       // the way the camera looks, level
    vec3 _gravity{0, -30, 0};                      // metres a second, each second
    float _stableMoveSpeedMax = 4.5f;              // metres a second, like all speeds
    float _airMoveSpeedMax = 4.5f;
    float _jumpUpSpeed = 11;
    bool _jumpRequested = false;
    float _orientationSharpness = 10; // how sharply it turns where it looks, like those below

private:
    void beforeUpdate(float dt) final { BeforeCharacterUpdate(dt); }
    void postGrounding(float dt) final { PostGroundingUpdate(dt); }
    void updateRotation(quat& rotation, float dt) final { UpdateRotation(rotation, dt); }
    void updateVelocity(vec3& velocity, float dt) final { UpdateVelocity(velocity, dt); }
    void afterUpdate(float dt) final { AfterCharacterUpdate(dt); }
    bool collides(Collider& other) final { return IsColliderValidForCollisions(other); }
    bool CanJumpHere() const;
    void WalkOnGround(vec3& velocity, float dt) const;
    void GlideInAir(vec3& velocity, float dt) const;

    // How sharply something follows what is wanted: after 1 / sharpness seconds a third of the difference is left.
    float _stableMoveSharpness = 1000, _orientationBonusSharpness = 10;
    OrientationMethod _orientationMethod = OrientationMethod::TowardsMovement;
    OrientationBonusMethod _orientationBonusMethod =
        OrientationBonusMethod::TowardsGravity; // which way its head points
    float _airAccelerationSpeed = 1000;         // metres a second, each second
    float _airDrag = 0.1f;                      // share of the speed lost in a second, as long as that is small
    bool _jumpAllowedWhenSliding = false;
    float _jumpScalableForwardSpeed = 0;
    float _jumpPreGroundingGraceTime = 0.5f;  // seconds that a wish to jump waits for ground
    float _jumpPostGroundingGraceTime = 0.5f; // seconds after an edge in which one still can
    std::vector<Ref<Collider>> _ignoredColliders;

    bool _useWorldMoveInputVector = false;
    bool _jumpConsumed = false, _jumpedThisFrame = false;
    float _jumpTimeSinceRequested = INFINITY, _timeSinceLastAbleToJump = 0; // seconds
};
