/*
 * Picks goals for a bot and carries them out as behaviour tree tasks. A condition that looks for a
 * goal writes it into the shared ZTL_AI, as TargetTrans, Egg or SpecialPet, and later actions read
 * it from there, so the condition has to run first. Walking goes through ZTL_AI_Movement one frame
 * at a time. Timed actions set their countdown in OnStart and run it down in OnUpdate.
 */
#include "game/rocket/bots/ZTL_AI_Tasks.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "game/core/app/AppChance.h"
#include "game/rocket/body/ZTL_CharacterAnimator.h"
#include "game/rocket/eggs/RocketPetStands.h"
#include "game/rocket/flight/ZTL_AI_Static.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_AI_Task_Action) {}
DESCRIBE(ZTL_AI_Task_Condition) {}
DESCRIBE(ZTL_AI_Task_Condition_Chance) { FIELDS(_chance) }
DESCRIBE(ZTL_AI_Task_Condition_CollectRocket) {}
DESCRIBE(ZTL_AI_Task_Condition_CollectRocketVIP) { FIELDS(_chance) }
DESCRIBE(ZTL_AI_Task_Action_MoveToRocketArea) { FIELDS(_radius) }
DESCRIBE(ZTL_AI_Task_Action_MoveToRocketVIP) {}
DESCRIBE(ZTL_AI_Task_Action_CollectRocket) { FIELDS(_durationRange, _wandeEverySeconds) }
DESCRIBE(ZTL_AI_Task_Action_CollectRocketVIP) {}
DESCRIBE(ZTL_AI_Task_Action_GetOutVIPArea) {}
DESCRIBE(ZTL_AI_Task_Condition_TakeOff) {}
DESCRIBE(ZTL_AI_Task_Action_TakeOff) { FIELDS(_durationRange) }
DESCRIBE(ZTL_AI_Task_Condition_OpenEgg) {}
DESCRIBE(ZTL_AI_Task_Action_MoveToEgg) {}
DESCRIBE(ZTL_AI_Task_Action_Gacha) { FIELDS(_durationRange, _receivePetEachSeconds) }
DESCRIBE(ZTL_AI_Task_Condition_BuyPetSpecial) {}
DESCRIBE(ZTL_AI_Task_Action_BuyPetSpecial) {}
DESCRIBE(ZTL_AI_Task_Action_AddPetSpecial) {}
DESCRIBE(ZTL_AI_Task_Condition_InteractGate) {}
DESCRIBE(ZTL_AI_Task_Action_InteractGate) {}
DESCRIBE(ZTL_AI_Task_Condition_IsNeedRestart) {}
DESCRIBE(ZTL_AI_Task_Action_Restart) {}
DESCRIBE(ZTL_AI_Task_Action_Chase) {}
DESCRIBE(ZTL_AI_Task_Action_Idle) { FIELDS(idleTime) }

// The comparison is strict: a _chance of 0 never holds, and at 30 the draws from 0 to 29 do.
bool ZTL_AI_Task_Condition_Chance::Holds() { return _chance > float(UtilsApp::RandomInt(0, 100)); }

// ---- rockets ----

bool ZTL_AI_Task_Condition_CollectRocket::Holds() {
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    // Choose sets TargetTrans even when it fails, so an empty target also wipes out the former
    // goal.
    return space && Choose(&space->RocketSpawner()->object());
}
bool ZTL_AI_Task_Condition_CollectRocketVIP::Holds() {
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    // Returning here leaves the former goal as it was, since Choose hasn't been called yet.
    if (!space || !space->RocketVIPSpawner() || !UtilsApp::isOccurrence(_chance)) return false;
    return Choose(&space->RocketVIPSpawner()->object());
}

void ZTL_AI_Task_Action_MoveToRocketArea::OnStart() {
    // Drawn once for each start, or the point would jump about while he walks. It lies in a
    // square: with a radius of 0.5 a corner is about 0.7 away from the goal.
    const float x = gameRandom.range(-_radius, _radius), z = gameRandom.range(-_radius, _radius);
    // Without a goal _point keeps its old value, but OnUpdate then fails before using it.
    if (AI()->TargetTrans) _point = AI()->TargetTrans->position() + vec3(x, 0, z);
}
TaskStatus ZTL_AI_Task_Action_MoveToRocketArea::OnUpdate() {
    return AI()->TargetTrans ? MoveTo(_point, 0.5f, true) : TaskStatus::Failure;
}

Ref<ZTL_RocketSpawner> ZTL_AI_Task_Action_CollectRocket::Field() const {
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    return space ? space->RocketSpawner() : nullptr;
}
Ref<ZTL_RocketSpawner> ZTL_AI_Task_Action_CollectRocketVIP::Field() const {
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    return space ? space->RocketVIPSpawner() : nullptr;
}
void ZTL_AI_Task_Action_CollectRocket::OnStart() {
    _left = gameRandom.range(_durationRange);
    _untilNext = _wandeEverySeconds;
    // Only when his last super mode has expired, and then in about half of the starts.
    if (AI()->Character()->IsSuperModeExpired() && UtilsApp::isOccurrence(50)) AI()->Character()->CreateSuperMode();
    Wander();
}
void ZTL_AI_Task_Action_CollectRocket::Wander() {
    // Field() is virtual, so the same stroll serves both kinds of field. If there is none,
    // MovePoint stays and he keeps heading for the former one.
    if (const Ref<ZTL_RocketSpawner> field = Field()) AI()->MovePoint = field->RandomNearEdge();
}
TaskStatus ZTL_AI_Task_Action_CollectRocket::OnUpdate() {
    const float dt = gameClock.deltaTime;
    // Time alone ends this task; reaching a point never does.
    if ((_left -= dt) <= 0) return TaskStatus::Success;
    if ((_untilNext -= dt) <= 0) {
        _untilNext = _wandeEverySeconds;
        Wander();
    }
    // Arriving or being stuck brings a new point at once but leaves _untilNext running. With 2 s
    // between points, one chosen on arrival at 1.5 s is replaced half a second later.
    if (MoveTo(AI()->MovePoint, Near(), false) == TaskStatus::Success) Wander();
    return TaskStatus::Running;
}
TaskStatus ZTL_AI_Task_Action_GetOutVIPArea::OnUpdate() {
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    return space ? MoveTo(space->AreaRocket()->Center(), 2, true) : TaskStatus::Failure;
}

// ---- flying ----

bool ZTL_AI_Task_Condition_TakeOff::Holds() {
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    return space && Choose(space->Airport()->RunwayPoint());
}
void ZTL_AI_Task_Action_TakeOff::OnStart() {
    _left = gameRandom.range(_durationRange);
    AI()->Character()->RandomRocketFactor();
}
TaskStatus ZTL_AI_Task_Action_TakeOff::OnUpdate() {
    // The time runs on during a flight, so the task may succeed while he is still in the air.
    if ((_left -= gameClock.deltaTime) <= 0) return TaskStatus::Success;
    if (AI()->Character()->IsFlightInProgress()) {
        // Input stays as it was last set, so the walk to the runway would go on steering him in
        // flight.
        AI()->Input().MoveVector = vec3(0);
        return TaskStatus::Running;
    }
    // The result is dropped on purpose: arrival doesn't end the task, and after a flight he sets
    // out for the same runway again until his time is up.
    if (AI()->TargetTrans) MoveTo(AI()->TargetTrans->position(), 0.2f, true);
    return AI()->TargetTrans ? TaskStatus::Running : TaskStatus::Failure;
}

// ---- pets ----

bool ZTL_AI_Task_Condition_OpenEgg::Holds() {
    const auto& stands = ZTL_AI_Static::AreaEggs;
    // The choice is kept in Egg because the walk needs its StandPoint and the gacha its pets;
    // TargetTrans alone offers neither.
    AI()->Egg = stands.empty() ? nullptr : gameRandom.pick(stands);
    return AI()->Egg && Choose(&AI()->Egg->object());
}
TaskStatus ZTL_AI_Task_Action_MoveToEgg::OnUpdate() {
    return AI()->Egg ? MoveTo(AI()->Egg->StandPoint(), 1, true) : TaskStatus::Failure;
}
void ZTL_AI_Task_Action_Gacha::OnStart() {
    _left = gameRandom.range(_durationRange);
    _untilNext = _receivePetEachSeconds;
}
TaskStatus ZTL_AI_Task_Action_Gacha::OnUpdate() {
    constexpr float lastCheer = 3; // seconds
    _left -= gameClock.deltaTime;
    _untilNext -= gameClock.deltaTime;
    // With a duration of 12 s and a pet each 5 s, pets come at about 5 and 10 s. From 12 s on
    // there are no more, and the task succeeds at about 15 s, once the last cheer is over. If Egg
    // is empty, the time passes without pets.
    if (_left > 0 && _untilNext <= 0) {
        _untilNext = _receivePetEachSeconds;
        if (AI()->Egg) {
            AI()->Character()->Animator()->PlayVictory();
            AI()->Receive(AI()->Egg->RandomGacha());
        }
    }
    return _left > -lastCheer ? TaskStatus::Running : TaskStatus::Success;
}

bool ZTL_AI_Task_Condition_BuyPetSpecial::Holds() {
    const auto& stands = ZTL_AI_Static::AreaPetSpecials;
    AI()->SpecialPet = stands.empty() ? nullptr : gameRandom.pick(stands);
    return AI()->SpecialPet && Choose(&AI()->SpecialPet->object());
}
TaskStatus ZTL_AI_Task_Action_BuyPetSpecial::OnUpdate() {
    // A stopDistance of 0 stands for MoveTo's default, not for an exact hit.
    return AI()->SpecialPet ? MoveTo(AI()->SpecialPet->StandPoint(), 0, true) : TaskStatus::Failure;
}
TaskStatus ZTL_AI_Task_Action_AddPetSpecial::OnUpdate() {
    if (!AI()->SpecialPet) return TaskStatus::Failure;
    AI()->Receive(AI()->SpecialPet->Config());
    return TaskStatus::Success;
}

// ---- other spaces ----

bool ZTL_AI_Task_Condition_InteractGate::Holds() { return Choose(ZTL_AI_Static::AreaGate); }

TaskStatus ZTL_AI_Task_Action_InteractGate::OnUpdate() {
    // _point comes from the inherited OnStart, scattered round the gate within this class's
    // smaller radius. He goes there in a straight line, without navigation.
    return AI()->TargetTrans ? MoveTo(_point, -1, false) : TaskStatus::Failure;
}

void ZTL_AI_Task_Condition_IsNeedRestart::onCreate() {
    // The event only raises a flag, which Holds lowers as it reads it. One switch thus gives one
    // restart, and several switches before the next check count as one.
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this](auto&) { _isNeedRestart = true; });
}
TaskStatus ZTL_AI_Task_Action_Restart::OnUpdate() {
    ZTL_AI_Manager::Restart(*AI());
    return TaskStatus::Success;
}

// ---- anything ----

TaskStatus ZTL_AI_Task_Action_Idle::OnUpdate() {
    // The last direction is sent to the controller again each frame, so without this he would walk
    // on. He may still step aside for others, as that is added afterwards.
    AI()->Input().MoveVector = vec3(0);
    return (_left -= gameClock.deltaTime) > 0 ? TaskStatus::Running : TaskStatus::Success;
}
