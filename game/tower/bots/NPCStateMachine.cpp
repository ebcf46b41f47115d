/*
 * Runs one climber as a machine of states: each frame the current state is updated first, then the
 * body is walked and turned. States and machine meet in shared fields. A state picks a place
 * through MoveToPosition, Way turns that target into a velocity, and the dropped target tells the
 * state that he has arrived. StateTimer, counted here, tells a state how long it has lasted. A
 * switch goes through ChangeState, which clears target, timer and jump flag before the new state
 * begins.
 */
#include "game/tower/bots/NPCStateMachine.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/tower/bots/NPCStates.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCStateMachine) {
    FIELDS(npcConfig, towerEntrancePoint, movementOrigin, showDebug)
    OPERATIONS(StartTalking, StopMovement, JumpOffLadder, ResetJumpingOffFlag)
    for (const char* name : {"climbJumpForce", "climbPushDistance", "pushDuration"})
        d.also(name, std::string("ClimbController.") + name);
}

void NPCStateMachine::onCreate() {
    states = makeStates(*this);
    motor = get<Movement::CharacterMotor>();
    climbController = get<Movement::ClimbController>();
    // Both parts are used unchecked further on, so without them he is switched off before the
    // subscription below.
    if (!motor || !climbController) {
        logError("NPCStateMachine requires a CharacterMotor and a ClimbController on " + object().name());
        return setEnabled(false);
    }
    climbController->OnTopReached.add(
        this, [this] { ChangeState(AlwaysClimb() ? NPCStateType::Wander : NPCStateType::Celebrate); });
    // Exactly zero counts as not given.
    if (movementOrigin == vec3(0)) movementOrigin = object().position();
    // Drawn once, so he keeps to the same line, about a metre to the left, on every climb.
    side = gameRandom.range(-1.05f, -0.95f);
    // A config given before onCreate is set again, since there was no climbController then to take
    // its ClimbPace.
    npcConfig ? SetNPCConfig(npcConfig) : SetNPCConfig(NPCConfig::Usual("DefaultNPCConfig_" + object().name()));
}

void NPCStateMachine::SetNPCConfig(Ref<NPCConfig> config) {
    npcConfig = config;
    if (climbController) climbController->SetSpeedMultiplier(config->ClimbPace());
}
// npcConfig only refers to the object; ownConfig keeps it alive and must do so as long as
// npcConfig points there.
void NPCStateMachine::SetNPCConfig(std::unique_ptr<NPCConfig> config) {
    ownConfig = std::move(config);
    SetNPCConfig(Ref<NPCConfig>(ownConfig.get()));
}

// Place and zone come before ChangeState, because the climb state's Enter reads his height as its
// start and tries at once to climb. Height climbed therefore counts from here, not from the
// ground.
void NPCStateMachine::StartOnLadder(float height) {
    if (!towerEntrancePoint) return;
    const vec3 ahead = towerEntrancePoint->rotation() * axisForward;
    constexpr float reach = 0.25f; // metres before the entrance, which is behind the rungs
    object().setPosition(TowerEntrance() - ahead * reach + axisUp * height);
    climbController->SetInLadderZone(true, ahead);
    ChangeState(NPCStateType::Climb);
}

void NPCStateMachine::onFirstFrame() {
    // ChangeState ignores a change to the same state, so the first Idle has to be entered by hand,
    // or its rest would stay 0. After StartOnLadder he is in Climb, and this is left out.
    if (currentStateType == NPCStateType::Idle) states[0]->Enter(); // he rests first
}

// The old state's Exit still sees its own type as the current one. Timer and target are cleared
// before Enter, so that a target chosen in Enter survives.
void NPCStateMachine::ChangeState(NPCStateType type) {
    if (type == currentStateType) return;
    ResetJumpingOffFlag();
    states[size_t(currentStateType)]->Exit();
    currentStateType = type;
    StateTimer = 0;
    StopMovement();
    states[size_t(type)]->Enter();
}

void NPCStateMachine::onFrame() {
    StateTimer += gameClock.deltaTime;
    states[size_t(currentStateType)]->Update();
    // Asked after Update, which may just have begun or ended a climb. On the ladder neither
    // walking nor gravity may move him.
    if (climbController->IsClimbing()) return;
    const vec3 way = Way();
    if (way != vec3(0)) {
        const float turn = RotationSpeed() * gameClock.deltaTime;
        object().setRotation(rotateTowards(object().rotation(), lookRotation(way), turn));
    }
    motor->Walk(way);
    motor->ApplyGravity();
}

// Height is left out, so a target above or below him counts as reached once he is within half a
// metre of it on the plan. That check also keeps the division from zero. A target 3 m along x and
// 4 m along z is 5 m off; at speed 2 the result is (1.2, 0, 1.6).
vec3 NPCStateMachine::Way() {
    constexpr float near = 0.5f; // metres
    if (!target) return vec3(0);
    const vec3 way = (*target - object().position()) * vec3(1, 0, 1);
    const float length = glm::length(way);
    if (length < near) return (StopMovement(), vec3(0));
    return way / length * MoveSpeed();
}

// Picks a point round his home at his present height and sends a ray there at knee level. If a
// wall stands in the way, the point moves back to it: with 4 m to go and a wall after 1 m, he gets
// a quarter of the way.
vec3 NPCStateMachine::GetRandomPositionInBounds() const {
    constexpr vec3 knee(0, 0.5f, 0);
    const vec3 here = object().position();
    const vec2 off = gameRandom.inDisc() * WanderRadius();
    const vec3 way = vec3(movementOrigin.x + off.x, here.y, movementOrigin.z + off.y) - here;
    const float length = glm::length(way);
    if (length < 0.01f) return here;
    const CastHit wall = Physics::castRay(here + knee, way / length, length, Physics::everything, &object());
    return here + way * (wall ? wall.distance / length : 1);
}

bool NPCStateMachine::IsAtHome() const {
    const vec3 off = object().position() - movementOrigin;
    // Way stops up to half a metre short, so somebody who went to the very edge of his radius
    // still counts as at home.
    return glm::length(vec2(off.x, off.z)) < WanderRadius() + 0.5f;
}

bool NPCStateMachine::CanStartClimbing() const {
    return IsCalm() && motor->IsGrounded() && climbController->CanStartClimbing() &&
           (AlwaysClimb() || gameRandom.range(0.f, 1.f) < ClimbProbability());
}

bool NPCStateMachine::CanInteract() const { return IsCalm() && gameClock.time - lastTalkTime >= TalkCooldown(); }
void NPCStateMachine::StartTalking() {
    if (!CanInteract()) return;
    // The cooldown runs from the start of the talk, not from its end.
    lastTalkTime = gameClock.time;
    ChangeState(NPCStateType::Talk);
}

// He stays in the Climb state; the flag tells that state to wait for his landing instead of
// climbing on.
void NPCStateMachine::JumpOffLadder() {
    isJumpingOff = true;
    climbController->JumpOff();
    MoveToPosition(movementOrigin); // already in the air: the ladder's foot stays free
}

void NPCStateMachine::LerpMove(vec3 pushPosition) { climbController->LerpMove(pushPosition); }

bool NPCStateMachine::IsPositionInBounds(vec3 place) const {
    const vec3 off = place - movementOrigin;
    return glm::length(vec2(off.x, off.z)) <= MovementBoundary();
}
void NPCStateMachine::MoveToPosition(vec3 place) {
    // A place out of bounds changes nothing: an earlier target stays, and without one he stands
    // still and counts as arrived.
    if (IsPositionInBounds(place)) target = WanderTarget = place;
}

vec3 NPCStateMachine::TowerEntrance() const {
    if (!towerEntrancePoint) return movementOrigin;
    return towerEntrancePoint->position() + towerEntrancePoint->rotation() * vec3(side, 0, 0);
}

vec3 NPCStateMachine::PlaceBesideWay() const {
    if (!towerEntrancePoint) return movementOrigin;
    return towerEntrancePoint->position() + towerEntrancePoint->rotation() * vec3(-3.5f, 0, -5);
}

// Puts him back at the height of his home and takes away the speed that he gathered in falling,
// which would otherwise go on from there.
void NPCStateMachine::ReturnToGround() {
    const vec3 place = GetRandomPositionInBounds();
    object().setPosition({place.x, movementOrigin.y, place.z});
    motor->SetYVelocity(0);
}

} // namespace RiridAzaDuvu::Character::NPC
