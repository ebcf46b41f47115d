/*
 * Leads the character over the rocket field while his mode is Rocket and no flight is in progress.
 * Each frame MoveTo steers him towards _chasePoint, and on arrival FindTarget sets the next one,
 * from what See remembered or what the look-up still finds. If he makes no headway, he is sent to
 * a random place of the field, and the search starts again from there.
 */
#include "game/rocket/flight/ZTL_Player_AutoControl.h"

#include "engine/base/Clock.h"
#include "engine/physics/KinematicMotor.h"
#include "game/rocket/flight/ZTL_Character_LookUp_Rocket.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_Player_AutoControl) { FIELDS(_turnSpeed) }

static bool waits(const Ref<ZTL_Rocket>& rocket) { return rocket && !rocket->IsTaken(); }

void ZTL_Player_AutoControl::onCreate() {
    _character = get<ZTL_Character>();
    _character->LookUpRocket()->EventNewRocket.add(this, &ZTL_Player_AutoControl::See);
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this](auto&) {
        _character->LookUpRocket()->Release();
        // Both are dropped before FindTarget, or a rocket still waiting in the space he left could
        // be chosen again.
        _chaseRocket = _farestRocket = nullptr;
        _chasePoint = vec3(0);
        FindTarget();
    });
}
void ZTL_Player_AutoControl::onFirstFrame() {
    _character->AutoMode().eventValueChanged.add(this, [this](ZTL_Character_Auto_Mode mode) {
        if (mode == ZTL_Character_Auto_Mode::Rocket) FindTarget();
    });
}

// Needs a start space, so each caller tests for one first.
ZTL_RocketSpawner& ZTL_Player_AutoControl::Field() const {
    const ZTL_Space& space = *ZTL_Static::GetSpaceStart();
    if (_character->IsVIPArea() && space.RocketVIPSpawner()) return *space.RocketVIPSpawner();
    return *space.RocketSpawner();
}

void ZTL_Player_AutoControl::See(const Ref<ZTL_Rocket>& rocket) {
    if (!ZTL_Static::GetSpaceStart()) return;
    const bool isVIP = Field().IsVIP();
    if (rocket->SpaceID() == ZTL_Static::Space->ID() && rocket->IsVIP() == isVIP) _farestRocket = rocket;
    if (!waits(_farestRocket)) _farestRocket = _character->LookUpRocket()->FindFirst(isVIP);
    if (!waits(_chaseRocket)) FindTarget(); // it came to him before he stood on its place
}

// The last rocket that came into view, or else any other, or else the middle of their field.
void ZTL_Player_AutoControl::FindTarget() {
    if (!ZTL_Static::GetSpaceStart()) return;
    const ZTL_RocketSpawner& field = Field();
    // A waiting _farestRocket goes first. If neither waits, the old target is given up here and
    // the next step asks the look-up.
    if (waits(_farestRocket) || !waits(_chaseRocket)) _chaseRocket = _farestRocket;
    if (!waits(_chaseRocket) || _chaseRocket->IsVIP() != field.IsVIP())
        _chaseRocket = _character->LookUpRocket()->FindFirst(field.IsVIP());
    _chasePoint = (_chaseRocket ? _chaseRocket->object() : field.object()).position();
}

bool ZTL_Player_AutoControl::MoveTo(vec3 destination) {
    constexpr float arrived = 0.3f; // metres
    const vec3 off = (destination - object().position()) * vec3(1, 0, 1);
    // Each axis is measured alone and height not at all: 0.29 m off in both x and z counts as
    // there, though that is 0.41 m away.
    const bool isThere = std::max(std::abs(off.x), std::abs(off.z)) < arrived;
    _character->SetAutoControl(true);
    const Ref<PathAgent> agent = get<PathAgent>();
    agent->setDestination(destination);
    const vec3 found = agent->desiredVelocity() * vec3(1, 0, 1);
    // The agent only gives the direction; while it has none, he heads straight for the place.
    const vec3 way = rotateTowards(_character->Motor()->forward(), normalized(found == vec3(0) ? off : found),
                                   _turnSpeed * gameClock.deltaTime, 0);
    _character->SetAutoControlInput(isThere ? vec3(0) : way * vec3(1, 0, 1));
    return isThere;
}

// Who gets no further tries another way.
void ZTL_Player_AutoControl::onFrame() {
    constexpr float patience = 2; // seconds
    if (_character->AutoMode().value() != ZTL_Character_Auto_Mode::Rocket || _character->IsFlightInProgress()) return;
    if (!ZTL_Static::GetSpaceStart()) return;
    if (MoveTo(_chasePoint)) FindTarget();
    if (!_headway.IsStuck(object().position(), patience)) return;
    // Only the point changes, not _chaseRocket, so on arrival FindTarget can return to the same
    // rocket if it still waits.
    _chasePoint = Field().RandomNearEdge();
    _headway.StartAnew();
}
