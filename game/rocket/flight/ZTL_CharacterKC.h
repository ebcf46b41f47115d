// Moves a character of the rocket spaces: on the ground it walks and jumps, in the air it goes exactly as its flight
// says.
#pragma once
#include "game/character/controller/KinematicWalker.h"
#include "game/core/events/StateMachine.h"

// What the player wants, from stick, keys and eye.
struct ZTL_CharacterKCInputPlayer {
    float MoveAxisForward = 0, MoveAxisRight = 0;
    quat CameraRotation = glm::identity<quat>();
    bool JumpDown = false;
    void Reset() { *this = {}; }
};
// What somebody wants who plays along.
struct ZTL_CharacterKCInputAI {
    vec3 MoveVector{0}, LookVector{0}; // in the world; the former at most of length 1
    bool Jump = false;
};

class ZTL_CharacterKC : public KinematicWalker {
    COMPONENT(ZTL_CharacterKC, KinematicWalker)
public:
    NESTED_ENUM(State, Default, Jumping, TakeOff, FallFromSky, Stop)
    State StateCurrent() const { return _stateMachine.CurrentState(); }
    ::StateMachine<State>& StateMachine() { return _stateMachine; }

    // ---- on the ground ----
    void SetInputs(const ZTL_CharacterKCInputPlayer& inputs);
    void SetInputs(const ZTL_CharacterKCInputAI& inputs);
    // In the air, too: a jump neither slows nor hurries him.
    void SetStableMoveSpeedMax(float metresPerSecond) { _stableMoveSpeedMax = _airMoveSpeedMax = metresPerSecond; }
    void Stop(); // at once; whoever is in the air falls straight down
    void Unstop();

    // ---- in the air ----
    void StartFlyUp();
    void FallFromSky();
    vec3 Velocity() const { return Motor()->baseVelocity; }
    void SetVelocity(vec3 velocity) { _overrideNextVelocity = velocity; } // for the next step alone, whatever pulls
    void DisableGravityAndForceUnground();
    void EnableGravityWithResetVelocity();
    void EnableGravity() { ForceDisableGravity = false; }
    bool ForceDisableGravity = false;

    Event<> OnStartFallFromSky, OnFlyLanding; // he falls; he has ground under his feet again
    Event<> OnJump, OnStepDown;               // the latter after a jump, or from an edge

    void SetPositionAndRotation(vec3 position, quat rotation);

    // ---- settings for a while ----
    void SetIsWorldInputVector(bool isWorld) { SetUseWorldMoveInputVector(isWorld); }
    float& JumpUpSpeedMultiple = jumpUpSpeedMultiple;
    bool JumpEnabled = true;

    void PostGroundingUpdate(float dt) override;
    void UpdateRotation(quat& rotation, float dt) override;
    void UpdateVelocity(vec3& velocity, float dt) override;
    void AfterCharacterUpdate(float dt) override;

    // Given, and not called by the game yet
    void AddVelocity(vec3 velocity); // for who walks or jumps
    bool IsWorldInputVector() const { return UseWorldMoveInputVector(); }
    void ScaleTo(float scale); // his body's room

private:
    void onCreate() override;
    void Switch(State state);

    struct CapsuleSettings {
        float Radius = 0, Height = 0, YOffset = 0;
    };
    CapsuleSettings _capsuleCached; // at scale 1
    ::StateMachine<State> _stateMachine;
    std::optional<vec3> _overrideNextVelocity;
    vec3 _internalVelocityAdd{0};
};
