/*
 * Steers a bot through a small state machine that ends in the same input a player would give. In
 * each frame UpdateState continues or changes the state and leaves a direction in _way, then Steer
 * hands it on as seen from the camera. The round goes from finding a place to wandering, waiting
 * and, by chance, a jump; walks, jumps and failed searches all end in GoToWaiting. The answer to a
 * path request comes later, and _isAsking keeps further frames from asking again meanwhile.
 */
#include "game/bubblegum/bots/AIWanderController.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/navigation/WalkGround.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/hub/walking/PlayersRoom.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(AIWanderController) {
    FIELDS(wanderRadius, arrivalDistance, nextWaypointDistance, minWaitTime, maxWaitTime, jumpCooldown, jumpProbability,
           movementSpeed)
}

void AIWanderController::onCreate() {
    BaseInputController::onCreate();
    _characterManager = get<CharacterManager>();
    _homePosition = object().position();
    // Counts as rested from the start, so the first wait can already end in a jump.
    _lastJumpTime = gameClock.time - jumpCooldown;
}

void AIWanderController::Enter(AIState state) {
    _currentState = state;
    _stateTimer = 0;
}

void AIWanderController::UpdateInput() {
    UpdateState();
    Steer();
}

void AIWanderController::UpdateState() {
    _stateTimer += gameClock.deltaTime;
    switch (_currentState) {
    case AIState::Wandering: return Wander();
    case AIState::Waiting:
        if (_stateTimer >= _nextWaitDuration) ChooseAfterWait();
        return;
    case AIState::FindingNewDestination:
        if (!_isAsking) FindNewDestination().forget();
        return;
    case AIState::Jumping:
        // The button stays down for the press time. JumpEnded has to follow, since no other state
        // lets go of it.
        if (_stateTimer < JUMP_PRESS_TIME) return OnJump();
        JumpEnded();
        _lastJumpTime = gameClock.time;
        return GoToWaiting();
    case AIState::WaitingForGround:
        if (_characterManager->GetGrounded()) GoToWaiting();
        return;
    }
}

// Clearing _way keeps him from walking on in his last direction. In the air the wait hasn't begun
// yet: after landing this runs again and draws a new time.
void AIWanderController::GoToWaiting() {
    _way = vec3(0);
    _nextWaitDuration = gameRandom.range(minWaitTime, maxWaitTime);
    Enter(_characterManager->GetGrounded() ? AIState::Waiting : AIState::WaitingForGround);
}

void AIWanderController::ChooseAfterWait() {
    const bool rested = gameClock.time - _lastJumpTime >= jumpCooldown;
    Enter(rested && gameRandom.range(0.f, 1.f) < jumpProbability ? AIState::Jumping : AIState::FindingNewDestination);
}

Task<> AIWanderController::FindNewDestination() {
    const vec2 aside = gameRandom.inDisc() * wanderRadius;
    const vec3 here = object().position(), there = NearestWalkable(_homePosition + vec3(aside.x, 0, aside.y));
    // NearestWalkable gives back his own place when it finds nothing within its detour, so the
    // same place means that there is nowhere to go.
    if (sameVector(here, there)) co_return GoToWaiting();
    _isAsking = true;
    // Off the map he goes straight: from an island that he has jumped onto, that leads down again.
    WalkPath path{.failed = false, .corners = {here, there}};
    if (const Ref<WalkGround> ground = WalkGround::around(here); ground && ground->mesh().nearestWalkable(here, 2))
        path = co_await requestPath(here, there);
    OnPathComplete(std::move(path));
}

void AIWanderController::OnPathComplete(WalkPath path) {
    _isAsking = false;
    if (path.failed) return GoToWaiting();
    _path = std::move(path.corners);
    _currentWaypoint = 0;
    Enter(AIState::Wandering);
}

// Its own place where there is none. Without a map every place will do.
vec3 AIWanderController::NearestWalkable(vec3 place) const {
    const Ref<WalkGround> ground = WalkGround::around(_homePosition);
    return ground ? ground->mesh().nearestWalkable(place, MAX_DETOUR).value_or(object().position()) : place;
}

void AIWanderController::Wander() {
    const vec3 here = object().position();
    // This may step past the last corner. Then arrived is true and the method leaves before _path
    // is read at that index.
    if (glm::distance(here, _path[_currentWaypoint]) < nextWaypointDistance) _currentWaypoint++;
    const bool arrived = _currentWaypoint == _path.size() || glm::distance(here, _path.back()) <= arrivalDistance;
    if (arrived || _stateTimer > MAX_MOVEMENT_TIME) return GoToWaiting();
    // Flattened only after it is normalized, so a corner almost straight above or below leaves a
    // short vector: 1 metre aside and 20 down gives 0.05, and he stands still.
    const vec3 way = normalized(_path[_currentWaypoint] - object().position()) * vec3(1, 0, 1);
    const bool isAside = glm::length(way) > 0.1f; // and not above or below
    _way = isAside ? normalized(way) * std::min(movementSpeed, 1.f) : vec3(0);
}

void AIWanderController::Steer() {
    const vec3 way = _way + outOfPlayersSight(object().position(), !_characterManager->GetGrounded());
    // Shortens only what is longer than 1, so a slow walk stays slow: 0.5 is passed on as it is,
    // 1.6 becomes 1.
    GoTowards(way / std::max(glm::length(way), 1.f));
}

} // namespace Game::Pelodrin::PhysicsCharacterController
