#include "game/rocket/flight/ZTL_CharacterKC.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

DESCRIBE(ZTL_CharacterKC) {}

void ZTL_CharacterKC::onCreate() {
    if (!Motor()) logError("KinematicMotor not found on " + object().name() + ". ZTL_CharacterKC requires one.");
    _airMoveSpeedMax = _stableMoveSpeedMax;
}

void ZTL_CharacterKC::SetInputs(vec3 way, bool jump) {
    _moveInputVector = way;
    _lookInputVector = normalized(way);
    if (jump) RequestJump();
}

void ZTL_CharacterKC::SetSpeed(float metresPerSecond, float seconds) {
    _wantedSpeed = metresPerSecond;
    _speedChange = seconds > 0 ? std::abs(metresPerSecond - _stableMoveSpeedMax) / seconds : 0;
    if (seconds <= 0) _stableMoveSpeedMax = _airMoveSpeedMax = metresPerSecond;
}
void ZTL_CharacterKC::onFrame() {
    if (_speedChange <= 0) return;
    _stableMoveSpeedMax = moveTowards(_stableMoveSpeedMax, _wantedSpeed, _speedChange * gameClock.deltaTime);
    _airMoveSpeedMax = _stableMoveSpeedMax; // a hop on the runway doesn't slow him down
}

void ZTL_CharacterKC::SetPlace(vec3 position, quat rotation) {
    _flight.reset();
    Motor()->setPose(position, rotation);
    Motor()->baseVelocity = vec3(0);
}

void ZTL_CharacterKC::postGrounding(float) {
    constexpr float felt = -3; // metres a second
    if (IsStableOnGround() && !Motor()->lastGround.stable && !_isStopped && Motor()->baseVelocity.y < felt) OnLanded();
}

void ZTL_CharacterKC::updateRotation(quat& rotation, float dt) {
    if (!_isStopped) Turn(rotation, dt);
}

void ZTL_CharacterKC::updateVelocity(vec3& velocity, float dt) {
    if (_flight) {
        Motor()->forceUnground();
        velocity = *std::exchange(_flight, std::nullopt);
    } else if (_isStopped)
        StandStill(velocity, dt);
    else if (Move(velocity, dt))
        OnJump();
}
