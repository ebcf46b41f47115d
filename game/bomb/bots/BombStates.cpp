#include "game/bomb/bots/BombStates.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/bomb/bots/AdvancedBombBrain.h"

namespace BombMode::Character::NPC {

static vec3 overGround(vec3 way) { return {way.x, 0, way.z}; }
static vec3 anyDirection() { return fromEuler(0, gameRandom.range(0.f, 360.f), 0) * axisForward; }
static bool hasPassed(double start, vec2 range) { return gameClock.time - start >= gameRandom.range(range.x, range.y); }

vec3 BaseBombLogic::Here() const { return _brain.object().position(); }
vec3 BaseBombLogic::GetNewThrowDirection() const { return anyDirection(); }

void BaseBombLogic::DecideLater() {
    _nextDecisionTime = gameClock.time + _brain.Config().GetThrowCooldown(IsIdleState());
}

void BaseBombLogic::OnEnter() {
    _bombsToThrow = 0;
    DecideLater();
}

void BaseBombLogic::Tick() {
    if (IsThrowing() || gameClock.time < _nextDecisionTime) return;
    DecideLater();
    const NPCBombConfig& config = _brain.Config();
    if (gameRandom.range(0.f, 1.f) > config.GetThrowChance(IsIdleState(), IsWanderingState())) return;
    const ivec2 count = config.GetThrowCount(IsIdleState());
    _bombsToThrow = gameRandom.range(count.x, count.y + 1);
    _nextThrowTime = gameClock.time;
    _throwDirection = GetNewThrowDirection();
}

bool BaseBombLogic::ShouldThrowNow() {
    if (!IsThrowing() || gameClock.time < _nextThrowTime) return false;
    _nextThrowTime = gameClock.time + _brain.ThrowDuration();
    DecideLater();
    const bool isFair = !WouldHitPlayer();
    _bombsToThrow = isFair ? _bombsToThrow - 1 : 0;
    return isFair;
}

vec3 BaseBombLogic::OutOfPlayersWay() const {
    if (!_brain.Player()) return vec3(0);
    constexpr float room = 5; // metres
    const vec3 aside = overGround(Here() - _brain.Player()->position());
    const float distance = glm::length(aside);
    if (distance >= room) return vec3(0);
    return (distance > 0.1f ? aside / distance : _brain.object().forward()) * (1 - distance / room);
}

bool BaseBombLogic::WouldHitPlayer() const {
    if (!_brain.Player()) return false;
    constexpr float reach = 16, room = 7; // metres
    const vec3 ahead = _brain.object().forward(), way = overGround(_brain.Player()->position() - Here());
    return glm::distance(way, ahead * std::clamp(glm::dot(way, ahead), 0.f, reach)) < room;
}

void IdleBombState::OnEnter() {
    BaseBombLogic::OnEnter();
    _stateStartTime = gameClock.time;
}

// Asked in every frame, it mostly goes soon after the least time.
bool IdleBombState::ShouldStartWandering() const {
    return OutOfPlayersWay() != vec3(0) ||
           (!IsThrowing() && hasPassed(_stateStartTime, _brain.Config().idleToWanderTime));
}

NpcBombCommand IdleBombState::GetCommand() {
    return {.WantThrow = ShouldThrowNow(), .AimPoint = Here() + _throwDirection * 5.f};
}

void WanderBombState::OnEnter() {
    BaseBombLogic::OnEnter();
    StartNewWanderCycle();
}

void WanderBombState::StartNewWanderCycle() {
    _targetPosition = NewTarget();
    _hasReachedTarget = false;
    _lastPlace = Here();
    _lastTime = gameClock.time;
}

vec3 WanderBombState::NewTarget() const {
    const NPCBombConfig& config = _brain.Config();
    if (Ref<SceneObject> player = _brain.Player(); player && config.followPlayer) {
        const vec2 far = config.followPlayerRandomTarget;
        if (gameRandom.range(0.f, 1.f) <= config.followPlayerChance &&
            glm::length(overGround(player->position() - Here())) <= config.followPlayerDistance)
            return player->position() + anyDirection() * gameRandom.range(far.x, far.y);
    }
    const Bounds& range = _brain.DigableRange();
    return {gameRandom.range(range.min.x, range.max.x), 0, gameRandom.range(range.min.z, range.max.z)};
}

void WanderBombState::Tick() {
    BaseBombLogic::Tick();
    constexpr double patience = 3;          // seconds without getting anywhere
    const vec3 since = Here() - _lastPlace; // falling back leads nowhere
    if (glm::length(overGround(since)) > 2 || since.y > 2) _lastPlace = Here(), _lastTime = gameClock.time;
    const vec3 aside = OutOfPlayersWay();
    if (_hasReachedTarget ? aside != vec3(0) : gameClock.time > _lastTime + patience) StartNewWanderCycle();
    if (!_hasReachedTarget) {
        const vec3 way = overGround(_targetPosition - Here()), out = normalized(aside);
        const float against = std::min(0.f, glm::dot(way, out));
        _cachedMoveDirection = normalized(normalized(way - out * against) + aside * 2.f); // round him, not through him
        _hasReachedTarget = aside == vec3(0) && glm::length(way) <= _brain.Config().wanderReachDistance;
        _idleStartTime = gameClock.time;
    }
    // From half a metre before a wall it goes up, right out of a hole, until there is room to get over the edge.
    _isClimbing = !IsFree(_cachedMoveDirection, _isClimbing ? 3.5f : 0.5f) || (_isClimbing && Here().y < 0);
}

bool WanderBombState::CanExit() const { return hasPassed(_idleStartTime, _brain.Config().wanderToIdleTime); }

vec3 WanderBombState::GetNewThrowDirection() const { return _hasReachedTarget ? anyDirection() : _cachedMoveDirection; }

bool WanderBombState::IsFree(vec3 direction, float length) const {
    const vec3 side = direction == axisUp ? _cachedMoveDirection : axisUp;
    return !Physics::castRay(Here() - side * 0.5f, direction, length, _brain.GroundMask()) &&
           !Physics::castRay(Here() + side * 0.5f, direction, length, _brain.GroundMask());
}

vec3 WanderBombState::MoveDirection() const {
    if (_hasReachedTarget) return vec3(0);
    if (!_isClimbing) return _cachedMoveDirection;
    constexpr float sky = 100;
    return IsFree(axisUp, sky) ? vec3(0) : -_cachedMoveDirection; // out from under the edge
}

NpcBombCommand WanderBombState::GetCommand() {
    const bool throws = ShouldThrowNow();
    return {.MoveWorldDir = MoveDirection(),
            .WantFly = _isClimbing,
            .WantThrow = throws,
            .AimPoint = Here() + (throws ? _throwDirection : _brain.object().forward()) * 5.f};
}

} // namespace BombMode::Character::NPC
