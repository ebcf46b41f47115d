// The brain of a character: walks, jumps, crouches, climbs ladders, pulls itself up ledges and flies with a jetpack, as
// its player wants.
#pragma once
#include "game/character/controller/CharacterKCClimbUp.h"
#include "game/character/controller/CharacterKCCrouching.h"
#include "game/character/controller/KinematicWalker.h"
#include "game/core/events/StateMachine.h"

class CharacterAnimator;
class KCCharacterSfx;
class Ladder;

// What a player wants. Stick and camera say where to.
struct CharacterKCInputPlayer {
    float moveAxisForward = 0, moveAxisRight = 0;
    quat cameraRotation = noRotation;
    bool jumpDown = false;    // in this frame
    bool jetpackDown = false; // as long as it is held
    bool crouchDown = false, crouchUp = false;
    void Reset() { *this = {}; }
};

// What somebody wants who steers himself: ways in the world.
struct CharacterKCInputAI {
    vec3 moveVector{0}, lookVector{0};
    bool jump = false, CrouchDown = false, CrouchUp = false; // in this frame
};

class CharacterKC : public KinematicWalker {
    COMPONENT(CharacterKC, KinematicWalker)
public:
    NESTED_ENUM(State, Default, ClimbingLadder, Crouching, ClimbUp, Jumping, Jetpack, Stop)
    struct CapsuleSettings {
        float Radius = 0, Height = 0, YOffset = 0; // metres
    };

    void SetInputs(const CharacterKCInputPlayer& input);
    void SetInputs(const CharacterKCInputAI& input);
    bool JumpEnabled = true;                // whether it hears of wishes to jump
    bool EnabledPostGroundingUpdate = true; // whether it notices that it lands, or has no ground any more
    void Stop();                            // stands still, or falls straight down, until Unstop
    void Unstop();
    State StateCurrent() const { return _stateMachine.CurrentState(); }
    ::StateMachine<State>& StateMachine() { return _stateMachine; }

    // A push where the stick points to, which fades.
    void DashByJoystick(float dashSpeed, float duration);
    float JetPackFuel() const { return _jetPackFuel; } // 1: full

    void BeforeCharacterUpdate(float dt) override;
    void PostGroundingUpdate(float dt) override;
    void UpdateRotation(quat& rotation, float dt) override;
    void UpdateVelocity(vec3& velocity, float dt) override;
    void AfterCharacterUpdate(float dt) override;

    // Given, and not called by the game yet
    void ScaleTo(float scale);                               // its body, from the size that it came with
    void AddVelocity(vec3 velocity);                         // one push, for who walks or jumps
    void AddVelocityByJoystick(vec3 moveInput, float speed); // along the ground, where a stick points to
    Ref<::CharacterAnimator> CharacterAnimator() const { return _animator; }
    void InitJetpack(float power, float duration) { _jetpackPower = power, _jetpackDuration = duration; }

private:
    NESTED_ENUM(StateClimb, Enter, Middle, Exit)

    void onCreate() override;
    void onFrame() override;
    void onDestroy() override;

    void SetState(State state) { _stateMachine.SetCurrentState(state); }
    void OnStateChanged(State previous, State current);
    void OnLanded();
    void OnLeaveStableGround();
    void SetSolving(bool solves); // of walls and ground
    void Thrust(vec3& velocity, float dt);
    void Refuel(float dt);

    bool DetectLadder(); // and takes hold of it
    void WatchLadder();
    void FaceLadder(quat& rotation, float dt);
    void ClimbLadder(vec3& velocity);

    float _ladderClimbSpeed = 5;                            // metres a second
    float _ladderClimbPadding = 0.2f;                       // metres from the ladder
    float _ladderEnterSpeed = 15, _ladderExitSpeed = 15;    // part of the way, each second
    float _jetpackPower = 30;                               // metres a second it would come to
    float _jetpackDuration = 3, _jetpackRefuelDuration = 1; // seconds with a full tank, and to fill it
    float _jetpackJumpMagnitude = 0.3f;                     // of a jump: its speed from the start
    CharacterKCCrouching _crouching;
    CharacterKCClimbUp _climbUp;

    Ref<::CharacterAnimator> _animator;
    Ref<KCCharacterSfx> _sfx;
    ::StateMachine<State> _stateMachine;
    bool _crouchDownRequested = false, _crouchUpRequested = false;
    bool _jetPackEnable = false, _jetPackRefueling = false;
    float _jetPackFuel = 0;
    float _landingsIgnored = 0; // seconds: who has just pulled himself up doesn't land
    float _dash = 0;            // metres a second, on top of how fast it walks
    Tween _tweenDash;
    vec3 _internalVelocityAdd{0}; // metres a second, with the next step
    CapsuleSettings _capsuleCached;

    Ref<Ladder> _ladder;
    StateClimb _stateClimb = StateClimb::Enter;
    vec3 _ladderClimbDirection{0};  // level, into the wall
    vec3 _ladderClimbLocalPoint{0}; // where it was taken hold of, in the ladder's space
};
