#include "game/rocket/flight/ZTL_CharacterKC.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

DESCRIBE(ZTL_CharacterKC) { FIELDS(_stableMoveSpeedMax, _orientationSharpness, _jumpUpSpeed, _jumpGraceTime, _gravity) }

void ZTL_CharacterKC::onCreate() {
    _motor = get<KinematicMotor>();
    if (!_motor) logError("KinematicMotor not found on " + object().name() + ". ZTL_CharacterKC requires one.");
}

void ZTL_CharacterKC::SetInputs(vec3 way, bool jump) {
    _way = way;
    if (jump) _sinceJumpWanted = 0;
}

void ZTL_CharacterKC::SetSpeed(float metresPerSecond, float seconds) {
    _wantedSpeed = metresPerSecond;
    _speedChange = seconds > 0 ? std::abs(metresPerSecond - _stableMoveSpeedMax) / seconds : 0;
    if (seconds <= 0) _stableMoveSpeedMax = metresPerSecond;
}
void ZTL_CharacterKC::onFrame() {
    if (_speedChange > 0)
        _stableMoveSpeedMax = moveTowards(_stableMoveSpeedMax, _wantedSpeed, _speedChange * gameClock.deltaTime);
}

void ZTL_CharacterKC::SetPlace(vec3 position, quat rotation) {
    _flight.reset();
    _motor->setPose(position, rotation);
    _motor->baseVelocity = vec3(0);
}

void ZTL_CharacterKC::updateRotation(quat& rotation, float dt) {
    if (_isStopped || _way == vec3(0)) return;
    const float part = 1 - std::exp(-_orientationSharpness * dt);
    rotation = lookRotation(slerp(rotation * axisForward, normalized(_way), part), axisUp);
}

void ZTL_CharacterKC::updateVelocity(vec3& velocity, float dt) {
    if (_flight) {
        _motor->forceUnground();
        velocity = *std::exchange(_flight, std::nullopt);
        return;
    }
    if (_isStopped) {
        velocity = _motor->ground.any ? vec3(0) : vec3(0, velocity.y + _gravity * dt, 0);
        return;
    }
    Walk(velocity);
    if (!_motor->ground.stable) velocity.y += _gravity * dt;
    Jump(velocity, dt);
}

void ZTL_CharacterKC::Walk(vec3& velocity) const {
    const vec3 way = _way * _stableMoveSpeedMax;
    if (_motor->ground.stable)
        velocity = way == vec3(0) ? way : _motor->tangent(way, _motor->ground.normal) * glm::length(way);
    else if (way != vec3(0)) // steered, but never up a wall that is too steep
        velocity = vec3(way.x, velocity.y, way.z);
}

void ZTL_CharacterKC::Jump(vec3& velocity, float dt) {
    _sinceJumpWanted += dt;
    _sinceGround = _motor->ground.stable ? 0 : _sinceGround + dt;
    if (_sinceJumpWanted > _jumpGraceTime || _sinceGround > _jumpGraceTime) return;
    _sinceJumpWanted = _sinceGround = 1e9f; // once
    _motor->forceUnground();
    velocity.y = _jumpUpSpeed;
    OnJump();
}
