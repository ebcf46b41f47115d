#include "game/rocket/bots/ZTL_AI.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/core/app/AppChance.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/rocket/eggs/PetStands.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/flight/ZTL_Space_Manager.h"
#include "game/rocket/flight/ZTL_Static.h"
#include "game/rocket/pets/ZTL_PetContainer.h"

DESCRIBE(ZTL_AI) {}
DESCRIBE(ZTL_AI_Manager) {
    NEEDED(_prototype)
    FIELDS(_count)
}
DESCRIBE(ZTL_AI_Task) {}
DESCRIBE(ZTL_AI_Task_Condition_Chance) { FIELDS(_chance) }
DESCRIBE(ZTL_AI_Task_Action_Idle) { FIELDS(_idleTime) }
DESCRIBE(ZTL_AI_Task_Action_CollectRocket) { FIELDS(_durationRange, _wanderEverySeconds, _isVIP) }
DESCRIBE(ZTL_AI_Task_Action_TakeOff) {}
DESCRIBE(ZTL_AI_Task_Action_InteractGate) {}
DESCRIBE(ZTL_AI_Task_Action_Gacha) { FIELDS(_durationRange, _receivePetEachSeconds) }
DESCRIBE(ZTL_AI_Task_Action_AddPetSpecial) {}

constexpr float beforeStand = 2.4f; // metres

void ZTL_AI::onCreate() {
    _character = get<ZTL_Character>();
    _agent = get<PathAgent>();
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this] {
        _character->Respawn();
        if (Ref<BehaviorTree> brain = object().getBelow<BehaviorTree>()) brain->Restart();
    });
}

void ZTL_AI::onAfterFrame() {
    if (_character->IsAutoControl()) { // the runway has him
        _way = _character->AutoControlMoveInput();
        return _character->Controller()->SetInputs(_way, false);
    }
    const vec3 way = _way + outOfPlayersRoom(object().position(), false) * 2.f + OutOfOthersRoom();
    _character->Controller()->SetInputs(way / std::max(glm::length(way), 1.f), false);
}

vec3 ZTL_AI::OutOfOthersRoom() const {
    constexpr float room = 1.3f; // metres
    vec3 aside(0);
    for (bool isBefore = true; const Ref<ZTL_AI>& other : all) {
        if (&*other == this) {
            isBefore = false;
            continue;
        }
        const vec3 off = (object().position() - other->object().position()) * vec3(1, 0, 1);
        aside += outOfRoom(off, room, isBefore ? axisRight : -axisRight);
    }
    return aside;
}

bool ZTL_AI::MoveTo(vec3 destination, float stopDistance) {
    constexpr float patience = 4; // seconds
    const vec3 place = object().position(), off = (destination - place) * vec3(1, 0, 1);
    const bool isStuck = _headway.IsStuck(place, patience);
    if (glm::length(off) < stopDistance || isStuck) {
        _headway.StartAnew();
        Stand();
        return true;
    }
    if (_agent) _agent->setDestination(destination);
    const vec3 found = _agent ? _agent->desiredVelocity() : vec3(0);
    _way = glm::normalize(found == vec3(0) ? off : found) * vec3(1, 0, 1);
    return false;
}

void ZTL_AI::Receive(const Ref<PetKind>& pet) {
    constexpr int places = 2; // the third one stays with him
    StaticBus<Event_ZTL_Pet_Equipped_ByConfig>::Post({{_character}, pet, gameRandom.range(0, places)});
    if (Ref<Animator> figure = object().getBelow<Animator>()) figure->play("Victory");
}

void ZTL_AI_Manager::onCreate() {
    StaticBus<Event_ZTL_Space_Construct_Completed>::Subscribe(this, [this] {
        for (int i = 1; i <= _count; i++) World::instantiate(_prototype, &object())->setName("AI-" + std::to_string(i));
    });
}

// ---- what he can do ----

TaskStatus ZTL_AI_Task_Condition_Chance::OnUpdate() {
    return UtilsApp::isOccurrence(_chance) ? TaskStatus::Success : TaskStatus::Failure;
}

TaskStatus ZTL_AI_Task_Action_Idle::OnUpdate() {
    AI()->Stand();
    return (_left -= gameClock.deltaTime) > 0 ? TaskStatus::Running : TaskStatus::Success;
}

void ZTL_AI_Task_Action_CollectRocket::OnStart() {
    _left = gameRandom.range(_durationRange.x, _durationRange.y);
    if (!AI()->Character()->IsSuperMode() && UtilsApp::isOccurrence(50)) AI()->Character()->CreateSuperMode();
    Wander();
}
void ZTL_AI_Task_Action_CollectRocket::Wander() {
    if (!ZTL_Static::Space) return;
    const Ref<ZTL_RocketSpawner> vip = ZTL_Static::Space->RocketVIPSpawner();
    _goal = (_isVIP && vip ? vip : ZTL_Static::Space->RocketSpawner())->RandomNearEdge();
    _untilNext = _wanderEverySeconds;
}
TaskStatus ZTL_AI_Task_Action_CollectRocket::OnUpdate() {
    const float dt = gameClock.deltaTime;
    if ((_left -= dt) <= 0) return TaskStatus::Success;
    if ((_untilNext -= dt) <= 0 || AI()->MoveTo(_goal)) Wander();
    return TaskStatus::Running;
}

void ZTL_AI_Task_Action_TakeOff::OnStart() {
    _hasFlown = false;
    AI()->Character()->RandomRocketFactor();
}
TaskStatus ZTL_AI_Task_Action_TakeOff::OnUpdate() {
    if (!ZTL_Static::Space) return TaskStatus::Failure;
    if (AI()->Character()->IsFlightInProgress()) {
        _hasFlown = true;
        AI()->Stand();
        return TaskStatus::Running;
    }
    if (_hasFlown) return TaskStatus::Success;
    // Arriving without having flown means that somebody stands in the way.
    return AI()->MoveTo(ZTL_Static::Space->Airport()->position()) ? TaskStatus::Failure : TaskStatus::Running;
}

TaskStatus ZTL_AI_Task_Action_InteractGate::OnUpdate() {
    const Ref<SceneObject> sign = ZTL_Static::Space ? ZTL_Static::Space->Sign() : nullptr;
    if (!sign || !sign->active()) return TaskStatus::Failure;
    return AI()->MoveTo(sign->position() - sign->forward() * 3.5f, 1) ? TaskStatus::Success : TaskStatus::Running;
}

void ZTL_AI_Task_Action_Gacha::OnStart() {
    const auto stands = World::findAll<ZTL_ShowRoom_Gacha_Egg>();
    _egg = stands.empty() ? nullptr : gameRandom.pick(stands);
    _left = gameRandom.range(_durationRange.x, _durationRange.y);
    _untilNext = _receivePetEachSeconds;
    _isThere = false;
}
TaskStatus ZTL_AI_Task_Action_Gacha::OnUpdate() {
    constexpr float lastCheer = 3; // seconds
    if (!_egg) return TaskStatus::Failure;
    const SceneObject& stand = _egg->object();
    if (!_isThere) {
        _isThere = AI()->MoveTo(stand.position() + stand.forward() * beforeStand, 1);
        return TaskStatus::Running;
    }
    _left -= gameClock.deltaTime;
    _untilNext -= gameClock.deltaTime;
    if (_left > 0 && _untilNext <= 0) {
        _untilNext = _receivePetEachSeconds;
        AI()->Receive(_egg->RandomGacha());
    }
    return _left > -lastCheer ? TaskStatus::Running : TaskStatus::Success;
}

TaskStatus ZTL_AI_Task_Action_AddPetSpecial::OnUpdate() {
    const auto stand = World::find<ZTL_Pet_Special_Showroom>();
    if (!stand) return TaskStatus::Failure;
    if (!AI()->MoveTo(stand->object().position() + stand->object().forward() * beforeStand)) return TaskStatus::Running;
    AI()->Receive(stand->Config());
    return TaskStatus::Success;
}
