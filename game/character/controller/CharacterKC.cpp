/*
 * Drives a character through a state machine that the motor's callbacks consult at each step.
 * SetInputs only stores wishes; BeforeCharacterUpdate turns them into changes of state, and
 * UpdateRotation and UpdateVelocity then act by the state they find. OnStateChanged tidies up
 * after the old state before it sets up the new one. Crouch wishes, added velocity and jetpack
 * fuel are kept between steps, so it matters where each is used up.
 */
#include "game/character/controller/CharacterKC.h"

#include "engine/tween/TweenSteps.h"
#include "game/character/look/CharacterAnimator.h"
#include "game/character/look/KCCharacterSfx.h"
#include "game/character/look/KCCharacterVfx.h"

DESCRIBE(CharacterKC) {
    FIELDS(_ladderClimbSpeed, _ladderClimbPadding, _ladderEnterSpeed, _ladderExitSpeed, _jetpackPower, _jetpackDuration,
           _jetpackRefuelDuration, _jetpackJumpMagnitude, _crouching, _climbUp)
    OPERATIONS(StateCurrent, JetPackFuel, Stop, Unstop, DashByJoystick, ScaleTo)
    d.ignored("meshRoot"); // for whoever edits it
}

void CharacterKC::onCreate() {
    _animator = get<::CharacterAnimator>();
    _sfx = get<KCCharacterSfx>();
    // The unscaled capsule; ScaleTo multiplies these values, so repeated calls don't add up.
    _capsuleCached = {Motor()->radius(), Motor()->height(), Motor()->center().y};
    _crouching.Init(*this);
    _climbUp.Init(*this);
    // Counts up to Stop, so a state declared after it would not be added.
    for (int state = 0; state <= int(State::Stop); state++) _stateMachine.AddState(State(state));
    _stateMachine.OnStateChanged.add(this, &Self::OnStateChanged);
    SetState(State::Default);
}

void CharacterKC::onDestroy() {
    _tweenDash.kill();
    _climbUp.End();
}

void CharacterKC::onFrame() {
    if (IsStableOnGround()) _animator->SetVelocityZ(ForwardShare());
}

// ---- what is wanted ----

void CharacterKC::SetInputs(const CharacterKCInputPlayer& input) {
    const bool isLow = StateCurrent() == State::Crouching;
    // A wish stays set until a motor step takes it, even if later input no longer holds the
    // button. Crouching down while already low is not noted.
    _crouchDownRequested |= input.crouchDown && !isLow;
    _crouchUpRequested |= input.crouchUp && isLow;
    if (StateCurrent() == State::Stop || !running()) return;
    // The stick is emptied, so no old direction is left over when the climb ends.
    if (StateCurrent() == State::ClimbUp) return void(_moveInputVector = vec3(0));
    Steer({input.moveAxisRight, input.moveAxisForward}, input.cameraRotation);
    _jetPackEnable = input.jetpackDown;
    if (input.jumpDown && JumpEnabled) RequestJump();
}

void CharacterKC::SetInputs(const CharacterKCInputAI& input) {
    _moveInputVector = input.moveVector;
    _lookInputVector = input.lookVector;
    _jumpRequested = false; // he may think better of it
    if (input.jump && JumpEnabled) RequestJump();
    _crouchDownRequested |= input.CrouchDown;
    _crouchUpRequested |= input.CrouchUp;
}

void CharacterKC::Stop() { SetState(State::Stop); }
void CharacterKC::Unstop() {
    // Does nothing in other states, so a stray call can't break off a climb or a jump.
    if (StateCurrent() == State::Stop) SetState(State::Default);
}

void CharacterKC::ScaleTo(float scale) {
    Motor()->setCapsule(_capsuleCached.Radius * scale, _capsuleCached.Height * scale, _capsuleCached.YOffset * scale);
}

void CharacterKC::AddVelocity(vec3 velocity) {
    // In other states the push is dropped, not saved for later.
    if (StateCurrent() == State::Default || StateCurrent() == State::Jumping) _internalVelocityAdd += velocity;
}
void CharacterKC::AddVelocityByJoystick(vec3 moveInput, float speed) {
    const vec3 way = _cameraPlanerRotation * vec3(moveInput.x, 0, moveInput.z);
    // Bends the way along the slope underfoot. A stick at rest has no direction, so it adds
    // nothing.
    if (way != vec3(0)) AddVelocity(Motor()->tangent(way, Motor()->ground.normal) * speed);
}
void CharacterKC::DashByJoystick(float dashSpeed, float duration) {
    _dash = dashSpeed;
    // The old fade would otherwise go on writing its own values into _dash.
    _tweenDash.kill();
    const auto fade = [self = Ref<CharacterKC>(this)](float speed) { self->_dash = speed; };
    // _dash only multiplies the stick's direction in UpdateVelocity, so a dash without input moves
    // nobody.
    _tweenDash = tween(numberTo(this, dashSpeed, 0, duration, fade).ease(Ease::OutQuad));
}

// ---- states ----

void CharacterKC::OnStateChanged(State previous, State state) {
    const Ref<KinematicMotor> motor = Motor();
    if (previous == State::ClimbUp && state != State::ClimbUp) {
        _climbUp.End();
        // For 0.2 s PostGroundingUpdate reports no landing, so the end of a climb doesn't play as
        // one.
        _landingsIgnored = 0.2f;
    }
    if (previous == State::ClimbingLadder && state != State::ClimbingLadder) {
        _animator->SetClimbing(false);
        // Comes before the switch, so that Stop can still turn the movement off again.
        SetSolving(true);
    }
    switch (state) {
    case State::Default:
        SetSolving(true);
        _crouching.CrouchUp();
        // Jetpack let go in the air: the flag is down by now, so this brings back the jumping
        // pose.
        if (previous == State::Jetpack && !motor->ground.stable) OnLeaveStableGround();
        break;
    case State::ClimbingLadder:
        _crouching.CrouchUp();
        // Ground solving goes off below, so the flags are set by hand.
        motor->ground.any = motor->ground.stable = true;
        _animator->SetClimbing(true);
        SetSolving(false);
        break;
    case State::Crouching: _crouching.CrouchDown(); break;
    case State::ClimbUp: _climbUp.ClimbUp(); break;
    case State::Jumping:
        SetSolving(true);
        _crouching.CrouchUp();
        // Changes state again from within the change, so a climb found at once doesn't wait for
        // the next step.
        if (_climbUp.DetectClimbUp()) SetState(State::ClimbUp);
        break;
    case State::Jetpack:
        _crouching.CrouchUp();
        OnLeaveStableGround();
        if (_jetPackFuel > 0) _sfx->PlayBoost();
        break;
    case State::Stop:
        // Ground solving is left as it was; Default switches both back on.
        motor->solveMovement = false;
        motor->baseVelocity = vec3(0);
        _jumpRequested = false; // or it would hop as it comes back
        break;
    }
}

void CharacterKC::SetSolving(bool solves) { Motor()->solveMovement = Motor()->solveGround = solves; }

void CharacterKC::BeforeCharacterUpdate(float dt) {
    _landingsIgnored = std::max(_landingsIgnored - dt, 0.0f);
    // Acts only where wish and state disagree, so without the wish a ladder or a climb goes on
    // undisturbed. It comes first, so that the switch below sees the new state.
    if (_jetPackEnable != (StateCurrent() == State::Jetpack))
        SetState(_jetPackEnable ? State::Jetpack : State::Default);
    switch (StateCurrent()) {
    case State::Default:
        // Already upright: an old wish to rise must not end the next crouch at once.
        _crouchUpRequested = false;
        if (std::exchange(_crouchDownRequested, false))
            SetState(State::Crouching);
        else
            DetectLadder();
        break;
    case State::Crouching:
        _crouchDownRequested = false;
        if (std::exchange(_crouchUpRequested, false))
            SetState(State::Default);
        else
            DetectLadder();
        break;
    case State::Jumping:
        _crouchUpRequested = false;
        // In the air the exchange isn't reached, so the wish to crouch waits for the ground. After
        // that a ladder goes before a climb.
        if (IsStableOnGround() && std::exchange(_crouchDownRequested, false))
            SetState(State::Crouching);
        else if (!DetectLadder() && _climbUp.DetectClimbUp())
            SetState(State::ClimbUp);
        break;
    case State::ClimbingLadder: WatchLadder(); break;
    default: break;
    }
}

void CharacterKC::PostGroundingUpdate(float) {
    if (StateCurrent() == State::ClimbUp || !EnabledPostGroundingUpdate) return;
    // Compares this step's ground with the last one's, so each landing or leaving counts once.
    const bool stands = IsStableOnGround(), stood = Motor()->lastGround.stable;
    if (stands && !stood && _landingsIgnored <= 0) OnLanded();
    if (!stands && stood) OnLeaveStableGround();
}

void CharacterKC::OnLanded() {
    _animator->SetJumping(false);
    _animator->SetFalling(false);
    constexpr float heard = 3; // metres a second, downwards
    // A drop at 2 metres a second lands silently, one at 5 is heard and raises dust.
    if (Motor()->baseVelocity.y < -heard) {
        _sfx->PlayLanding();
        if (auto dust = get<KCCharacterVfx>()) dust->PlayLanding();
    }
    // Whoever was stopped stays so, even if he lands meanwhile.
    if (StateCurrent() != State::Stop) SetState(State::Default);
}

void CharacterKC::OnLeaveStableGround() {
    _animator->SetJumping(!_jetPackEnable);
    if (_jetPackEnable) _animator->SetVelocityZ(0);
}

// ---- moving ----

void CharacterKC::UpdateRotation(quat& rotation, float dt) {
    if (StateCurrent() == State::ClimbingLadder)
        FaceLadder(rotation, dt);
    else if (StateCurrent() != State::ClimbUp && StateCurrent() != State::Stop)
        Turn(rotation, dt);
}

void CharacterKC::UpdateVelocity(vec3& velocity, float dt) {
    switch (StateCurrent()) {
    case State::ClimbingLadder: ClimbLadder(velocity); break;
    case State::ClimbUp: velocity = vec3(0); break;
    case State::Stop: StandStill(velocity, dt); break;
    default:
        const bool jumps = Move(velocity, dt);
        // The added velocity is emptied as it is read, so a push works for one step, while the
        // dash lasts as long as its fade.
        velocity += _moveInputVector * _dash + std::exchange(_internalVelocityAdd, vec3(0));
        if (jumps) {
            _sfx->PlayJump();
            SetState(State::Jumping);
        }
    }
    // The state is read anew: a jump begun just above neither thrusts nor refuels in this step.
    if (StateCurrent() == State::Jetpack) Thrust(velocity, dt);
    if (StateCurrent() == State::Default) Refuel(dt);
}

void CharacterKC::AfterCharacterUpdate(float dt) {
    if (StateCurrent() == State::Default || StateCurrent() == State::Crouching || StateCurrent() == State::Jumping)
        CountTimes(dt);
}

void CharacterKC::Thrust(vec3& velocity, float dt) {
    if (!_jetPackEnable || _jetPackFuel <= 0) return;
    const vec3 up = Motor()->up();
    const float start = _jumpUpSpeed * _jetpackJumpMagnitude;
    // Subtracting the present upward speed sets it rather than adding to it. With start 5, power
    // 15 and dt 0.02 the goal is 5.2; a fall at 3 gets 8.2 added. Sideways speed stays.
    velocity += up * (start + (_jetpackPower - start) * dt - glm::dot(velocity, up));
    Motor()->forceUnground();
    // Filling has to wait for the ground again.
    _jetPackRefueling = false;
    // Fuel is a share of 1: with 2 s of duration, a step of 0.02 s takes 0.01. A duration of 0
    // empties a full tank in one step instead of dividing by zero.
    _jetPackFuel -= dt / std::max(_jetpackDuration, dt);
}

// Once it has stood on the ground it goes on filling, wherever that leads.
void CharacterKC::Refuel(float dt) {
    // The step that finds the ground only raises the flag; filling starts with the next one and
    // stops at 1.
    if (_jetPackRefueling)
        _jetPackFuel = clamp01(_jetPackFuel + dt / std::max(_jetpackRefuelDuration, dt));
    else
        _jetPackRefueling = IsStableOnGround();
}
