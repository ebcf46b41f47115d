/*
 * Turns the wishes of a player or a bot into the velocity and rotation of a kinematic body, step
 * by step. SetInputs stores what is wanted; then PostGroundingUpdate notices a landing,
 * UpdateRotation and UpdateVelocity work out the movement, and AfterCharacterUpdate counts times.
 * The state decides what applies in a step, and a velocity left by SetVelocity overrules the
 * result. Landings and jumps are told through events, whose listeners may change the state in
 * turn.
 */
#include "game/rocket/flight/ZTL_CharacterKC.h"

#include "engine/base/Log.h"

DESCRIBE(ZTL_CharacterKC) {
    OPERATIONS(StateCurrent, Stop, Unstop, StartFlyUp, FallFromSky, DisableGravityAndForceUnground,
               EnableGravityWithResetVelocity, EnableGravity, ScaleTo)
}

void ZTL_CharacterKC::onCreate() {
    if (!Motor()) return logError("KinematicMotor not found on " + object().name() + ". ZTL_CharacterKC requires one.");
    SetStableMoveSpeedMax(_stableMoveSpeedMax);
    // Taken once at full size, so that ScaleTo never builds on an earlier scale: 2 and then 0.5
    // ends at half the size, not at the original.
    _capsuleCached = {Motor()->radius(), Motor()->height(), Motor()->center().y};
    for (const State state : {State::Default, State::Jumping, State::TakeOff, State::FallFromSky, State::Stop})
        _stateMachine.AddState(state);
    _stateMachine.SetCurrentState(State::Default);
}
void ZTL_CharacterKC::Switch(State state) {
    if (StateCurrent() != state) _stateMachine.SetCurrentState(state);
}

// ---- what is wanted ----

void ZTL_CharacterKC::SetInputs(const ZTL_CharacterKCInputPlayer& inputs) {
    if (StateCurrent() == State::Stop) return;
    Steer({inputs.MoveAxisRight, inputs.MoveAxisForward}, inputs.CameraRotation);
    if (inputs.JumpDown && JumpEnabled) RequestJump();
}
void ZTL_CharacterKC::SetInputs(const ZTL_CharacterKCInputAI& inputs) {
    _moveInputVector = inputs.MoveVector;
    _lookInputVector = inputs.LookVector;
    _jumpRequested = false;
    if (inputs.Jump && JumpEnabled) RequestJump();
}

// Speed is cleared only on entering the state, so a second call in mid-air doesn't halt a fall
// that has begun. A velocity still waiting from SetVelocity is dropped, or the next step would
// move him after all.
void ZTL_CharacterKC::Stop() {
    _overrideNextVelocity.reset();
    if (StateCurrent() != State::Stop) Motor()->baseVelocity = vec3(0);
    Switch(State::Stop);
}
void ZTL_CharacterKC::Unstop() {
    if (StateCurrent() == State::Stop) Switch(State::Default);
}

void ZTL_CharacterKC::StartFlyUp() { Switch(State::TakeOff); }
void ZTL_CharacterKC::FallFromSky() {
    if (StateCurrent() == State::FallFromSky) return;
    Switch(State::FallFromSky);
    OnStartFallFromSky();
}

void ZTL_CharacterKC::DisableGravityAndForceUnground() {
    ForceDisableGravity = true;
    Motor()->forceUnground();
}
void ZTL_CharacterKC::EnableGravityWithResetVelocity() {
    _overrideNextVelocity = vec3(0);
    EnableGravity();
}
void ZTL_CharacterKC::AddVelocity(vec3 velocity) {
    if (velocity.y > 0) Motor()->forceUnground();
    // Relies on the order of State: only Default and Jumping come this early, so what is added in
    // any other state is ignored.
    if (StateCurrent() <= State::Jumping) _internalVelocityAdd += velocity;
}

void ZTL_CharacterKC::SetPositionAndRotation(vec3 position, quat rotation) {
    _overrideNextVelocity.reset();
    Motor()->setPose(position, rotation);
    Motor()->baseVelocity = vec3(0);
}
void ZTL_CharacterKC::ScaleTo(float scale) {
    Motor()->setCapsule(_capsuleCached.Radius * scale, _capsuleCached.Height * scale, _capsuleCached.YOffset * scale);
}

// ---- what becomes of it, in each step ----

void ZTL_CharacterKC::PostGroundingUpdate(float) {
    // Goes on only in the step where stable ground follows a step without it. Of somebody who is
    // stopped no landing is told.
    if (!IsStableOnGround() || Motor()->lastGround.stable || StateCurrent() == State::Stop) return;
    // Coming down at 4 metres a second raises OnStepDown, at 2 nothing is raised.
    constexpr float felt = -3; // metres a second
    const bool hasFlown = StateCurrent() == State::FallFromSky || StateCurrent() == State::TakeOff;
    if (hasFlown)
        OnFlyLanding();
    else if (Motor()->baseVelocity.y < felt)
        OnStepDown();
    // A listener of the events above may have called Stop, so the state is read anew; without this
    // he would walk on at once.
    if (StateCurrent() != State::Stop) Switch(State::Default);
}

void ZTL_CharacterKC::UpdateRotation(quat& rotation, float dt) {
    if (StateCurrent() != State::Stop) Turn(rotation, dt);
}

void ZTL_CharacterKC::UpdateVelocity(vec3& velocity, float dt) {
    if (StateCurrent() == State::Stop)
        StandStill(velocity, dt);
    else {
        const bool isFree = ForceDisableGravity && !IsStableOnGround();
        if (Move(velocity, dt)) Switch(State::Jumping), OnJump();
        if (isFree) velocity -= _gravity * dt;
        velocity += std::exchange(_internalVelocityAdd, vec3(0));
    }
    // Comes last and in every state, so it replaces gravity and added velocity alike, and is used
    // up by this one step.
    if (_overrideNextVelocity) velocity = *std::exchange(_overrideNextVelocity, std::nullopt);
}

void ZTL_CharacterKC::AfterCharacterUpdate(float dt) {
    if (StateCurrent() <= State::Jumping) CountTimes(dt);
}
