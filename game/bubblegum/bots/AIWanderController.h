// The head of a bot: walks about round where it began, rests, and jumps when it likes.
#pragma once
#include "game/bubblegum/character/BaseInputController.h"

struct WalkPath;

namespace Game::Pelodrin::PhysicsCharacterController {

class CharacterManager;

class AIWanderController : public BaseInputController {
    COMPONENT(AIWanderController, BaseInputController)
public:
    void OnJump() override { jump = _currentState == AIState::Jumping; }
    void JumpEnded() override { jump = false; }

private:
    enum class AIState { Wandering, Waiting, FindingNewDestination, Jumping, WaitingForGround };
    static constexpr float MAX_MOVEMENT_TIME = 5, MAX_DETOUR = 4.5f, JUMP_PRESS_TIME = 0.1f; // seconds, metres, seconds

    void onCreate() override;
    void UpdateInput() override;
    void UpdateState();
    void Enter(AIState state);
    void GoToWaiting();
    void Wander();
    void ChooseAfterWait();
    Task<> FindNewDestination();
    void OnPathComplete(WalkPath path);
    vec3 NearestWalkable(vec3 place) const;
    void Steer();

    float wanderRadius = 15, arrivalDistance = 2, nextWaypointDistance = 3; // metres
    float minWaitTime = 1, maxWaitTime = 4, jumpCooldown = 2;               // seconds
    float jumpProbability = 0.3f;                                           // after each wait
    float movementSpeed = 1;                                                // length of its input, 1 at most

    Ref<CharacterManager> _characterManager;
    vec3 _homePosition{0};
    AIState _currentState = AIState::FindingNewDestination;
    float _stateTimer = 0, _nextWaitDuration = 0;
    double _lastJumpTime = 0;
    bool _isAsking = false;  // for a way; the answer comes later
    std::vector<vec3> _path; // its corners
    size_t _currentWaypoint = 0;
    vec3 _way{0}; // over the ground, at most of length 1
};

} // namespace Game::Pelodrin::PhysicsCharacterController
