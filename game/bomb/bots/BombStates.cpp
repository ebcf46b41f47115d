/*
 * Works out what an idling or wandering bot wants: where to walk, whether to fly, and when and
 * where to throw. Both states share the bomb logic: UpdateBombLogic decides now and then on a
 * burst, and ShouldThrowNow releases its bombs one by one as GetCommand is called. For wandering,
 * Tick has to come before GetCommand, since it caches the direction and whether to climb. Chances,
 * counts and waiting times come from the context's config, and questions about the ground go
 * through its brain.
 */
#include "game/bomb/bots/BombStates.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/bomb/bots/AdvancedBombBrain.h"
#include "game/bomb/bots/RivalGround.h"

namespace BombMode::Character::NPC {

static vec3 overGround(vec3 way) { return {way.x, 0, way.z}; }
static vec3 anyDirection() { return fromEuler(0, gameRandom.range(0.f, 360.f), 0) * axisForward; }

vec3 BaseBombLogic::Here() const { return _context.Brain().object().position(); }
vec3 BaseBombLogic::GetNewThrowDirection() const { return anyDirection(); }

void BaseBombLogic::DecideLater() {
    _nextDecisionTime = gameClock.time + _context.Config().GetThrowCooldown(IsIdleState());
}

void BaseBombLogic::ResetBombLogic() {
    _bombsToThrow = 0;
    DecideLater();
}

void BaseBombLogic::UpdateBombLogic() {
    if (IsThrowing() || gameClock.time < _nextDecisionTime) return;
    // Set before the chance is rolled, so a failed roll waits for the whole cooldown instead of
    // being tried again in the next frame.
    DecideLater();
    const NPCBombConfig& config = _context.Config();
    if (gameRandom.range(0.f, 1.f) > config.GetThrowChance(IsIdleState(), IsWanderingState())) return;
    const ivec2 count = config.GetThrowCount(IsIdleState());
    StartBombSequence(gameRandom.range(count.x, count.y + 1), GetNewThrowDirection());
}
void BaseBombLogic::StartBombSequence(int bombCount, vec3 direction) {
    _bombsToThrow = bombCount;
    _nextThrowTime = gameClock.time;
    SetThrowDirection(direction);
}

// Changes the burst as it answers, so it must be asked once a frame. A new direction is chosen in
// the call after a throw, which gives an idle bot the time until the next bomb to turn.
bool BaseBombLogic::ShouldThrowNow() {
    if (!IsThrowing()) return false;
    if (std::exchange(_hasThrown, false)) _throwDirection = GetNewThrowDirection(); // not into the hole of the last one
    if (gameClock.time < _nextThrowTime) return false;
    // Pushed on while the burst lasts, so the pause counts from its end.
    DecideLater();
    if (IsWanderingState()) _throwDirection = GetNewThrowDirection();
    // An idle bot tries up to eight other directions and then drops the burst; a wandering one
    // drops it at the first refusal.
    for (int tries = 8; !_context.Brain().MayThrow(_throwDirection); tries--) {
        if (tries == 0 || IsWanderingState()) _bombsToThrow = 0;
        if (!IsThrowing()) return false;
        _throwDirection = GetNewThrowDirection();
    }
    // About 2.5 degrees of error are allowed. Until then an idle bot keeps its bomb, and its aim
    // point makes it turn.
    const bool looksThere = glm::dot(_context.Brain().object().forward(), _throwDirection) > 0.999f;
    if (!looksThere && !IsWanderingState()) return false;
    _nextThrowTime = gameClock.time + _context.Brain().ThrowDuration();
    _bombsToThrow--;
    return _hasThrown = true;
}

// Points away from the target and grows as he comes nearer: 0 from 5 metres on, 0.6 at 2 metres.
// Almost on top of him the distance is too small to divide by, so the bot's own forward is taken.
vec3 BaseBombLogic::OutOfPlayersWay() const {
    if (!_context.Target()) return vec3(0);
    constexpr float room = 5; // metres
    const vec3 aside = overGround(Here() - _context.Target()->position());
    const float distance = glm::length(aside);
    if (distance >= room) return vec3(0);
    return (distance > 0.1f ? aside / distance : _context.Brain().object().forward()) * (1 - distance / room);
}

void IdleBombState::OnEnter() {
    ResetBombLogic();
    _stateStartTime = gameClock.time;
}

// Asked in every frame, it mostly goes soon after the least time.
bool IdleBombState::ShouldStartWandering() const {
    return OutOfPlayersWay() != vec3(0) ||
           (!IsThrowing() && gameClock.time - _stateStartTime >= _context.Config().GetRandomIdleToWanderTime());
}

NpcBombCommand IdleBombState::GetCommand() {
    // Fields are filled in order, so the aim point already uses the direction that ShouldThrowNow
    // may have changed.
    return {.WantThrow = ShouldThrowNow(), .AimPoint = Here() + GetThrowDirection() * 5.f};
}

void WanderBombState::OnEnter() {
    ResetBombLogic();
    StartNewWanderCycle();
}

void WanderBombState::StartNewWanderCycle() {
    _targetPosition = NewTarget();
    _hasReachedTarget = false;
    _lastPlace = Here();
    _lastTime = gameClock.time;
}

vec3 WanderBombState::NewTarget() const {
    const NPCBombConfig& config = _context.Config();
    if (Ref<SceneObject> player = _context.Target(); player && config.followPlayer) {
        const vec2 far = config.followPlayerRandomTarget;
        if (gameRandom.range(0.f, 1.f) <= config.followPlayerChance &&
            glm::length(overGround(player->position() - Here())) <= config.followPlayerDistance)
            return player->position() + anyDirection() * gameRandom.range(far);
    }
    const Bounds& range = _context.DigableRange();
    vec3 place;
    // The tenth place is taken even when it is no lawn; Tick chooses again if the bot gets
    // nowhere.
    for (int tries = 0; tries < 10; tries++) {
        place = {gameRandom.range(range.min.x, range.max.x), 0, gameRandom.range(range.min.z, range.max.z)};
        if (_context.Brain().IsLawn(place)) break;
    }
    return place;
}

void WanderBombState::Tick(float) {
    UpdateBombLogic();
    constexpr double patience = 3;          // seconds without getting anywhere
    const vec3 since = Here() - _lastPlace; // falling back leads nowhere
    if (glm::length(overGround(since)) > 2 || since.y > 2) _lastPlace = Here(), _lastTime = gameClock.time;
    const vec3 aside = OutOfPlayersWay();
    // A bot that has arrived leaves its spot when the player comes near; a walking one gives up
    // after 3 seconds without 2 metres of progress.
    if (_hasReachedTarget ? aside != vec3(0) : gameClock.time > _lastTime + patience) StartNewWanderCycle();
    if (!_hasReachedTarget) {
        // With the player 2.5 metres off along z and a way of (3, 0, 4), the 4 towards him is
        // taken out, leaving (1, 0, 0); aside adds (0, 0, -1), so it slants away.
        const vec3 way = overGround(_targetPosition - Here()), out = normalized(aside);
        const float against = std::min(0.f, glm::dot(way, out));
        // Round him, not through him.
        _cachedMoveDirection = RoundHoles(normalized(normalized(way - out * against) + aside * 2.f));
        _hasReachedTarget = aside == vec3(0) && glm::length(way) <= _context.Config().wanderReachDistance;
        // Renewed while it walks, so it ends up as the time of arrival that CanExit counts from.
        _idleStartTime = gameClock.time;
    }
    // From half a metre before a wall it goes up until there is room to get over.
    _isClimbing = !IsFree(_cachedMoveDirection, _isClimbing ? 3.5f : 0.5f);
}

// The direction next to this one that leads over whole lawn; none when there is no such way. For a while it goes on
// beside its way, or it would tremble along each rim.
vec3 WanderBombState::RoundHoles(vec3 direction) {
    constexpr float ahead = 1.5f, goesOn = 0.5f; // metres, seconds
    // After a turn of -30 it tries -30, -60, 0, -90 and so on for half a second, then starts from
    // straight ahead again.
    const int before = gameClock.time < _turnTime + goesOn ? _turn : 0, side = before < 0 ? -1 : 1;
    for (int more : {0, 30, -30, 60, -60, 90, -90, 120, -120}) {
        const int turn = before + side * more;
        const vec3 way = fromEuler(0, float(turn), 0) * direction;
        if (!_context.Brain().IsLawn(Here() + way * ahead)) continue;
        if (std::exchange(_turn, turn) != turn) _turnTime = gameClock.time;
        return way;
    }
    return vec3(0);
}

// Serves as the condition for idling and as the machine's own gate, so a request can't end a walk
// before arrival either.
bool WanderBombState::CanExit() {
    return _hasReachedTarget && gameClock.time - _idleStartTime >= _context.Config().GetRandomWanderToIdleTime();
}

vec3 WanderBombState::GetNewThrowDirection() const { return _hasReachedTarget ? anyDirection() : _cachedMoveDirection; }

bool WanderBombState::IsFree(vec3 direction, float length) const {
    // The two rays start half a metre to either side of the centre, above and below it; for a look
    // upwards they are spread along the way instead.
    const vec3 side = direction == axisUp ? _cachedMoveDirection : axisUp;
    return std::ranges::none_of(std::array{-0.5f, 0.5f}, [&](float off) {
        const CastHit hit = Physics::castRay(Here() + side * off, direction, length, _context.GroundMask());
        return hit && hit.normal.y < 0.6f; // what is less steep, it walks up
    });
}

vec3 WanderBombState::MoveDirection() const {
    if (_hasReachedTarget) return vec3(0);
    if (!_isClimbing) return _cachedMoveDirection;
    constexpr float sky = 100;
    return IsFree(axisUp, sky) ? vec3(0) : -_cachedMoveDirection; // out from under the edge
}

NpcBombCommand WanderBombState::GetCommand() {
    return {.MoveWorldDir = MoveDirection(),
            .WantFly = ShouldFlyNow(),
            .WantThrow = ShouldThrowNow(),
            .AimPoint = Here() + (IsThrowing() ? GetThrowDirection() : _context.Brain().object().forward()) * 5.f};
}

} // namespace BombMode::Character::NPC
