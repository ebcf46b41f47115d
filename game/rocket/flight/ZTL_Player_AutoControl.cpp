#include "game/rocket/flight/ZTL_Player_AutoControl.h"

#include "game/rocket/flight/ZTL_Character_LookUp_Rocket.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_Player_AutoControl) {}

void ZTL_Player_AutoControl::onCreate() {
    _character = get<ZTL_Character>();
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this](auto&) {
        _character->LookUpRocket()->Release();
        _chaseRocket = nullptr;
    });
}

// The next rocket, or else the middle of its field. Who gets no further tries another way.
void ZTL_Player_AutoControl::FindTarget() {
    constexpr float patience = 2; // seconds
    const ZTL_Space& space = *ZTL_Static::GetSpaceStart();
    const bool isVIP = _character->IsVIPArea() && space.RocketVIPSpawner();
    const Ref<ZTL_RocketSpawner> field = isVIP ? space.RocketVIPSpawner() : space.RocketSpawner();
    if (_headway.IsStuck(object().position(), patience)) {
        _isDetour = true;
        _chasePoint = field->RandomNearEdge();
        _headway.StartAnew();
    }
    if (_isDetour) return;
    if (!_chaseRocket || _chaseRocket->IsTaken() || _chaseRocket->IsVIP() != isVIP)
        _chaseRocket = _character->LookUpRocket()->FindFirst(isVIP);
    _chasePoint = (_chaseRocket ? _chaseRocket->object() : field->object()).position();
}

bool ZTL_Player_AutoControl::MoveTo(vec3 destination) {
    constexpr float arrived = 0.3f; // metres
    const vec3 off = (destination - object().position()) * vec3(1, 0, 1);
    const bool isThere = std::max(std::abs(off.x), std::abs(off.z)) < arrived;
    _character->SetAutoControl(true);
    const Ref<PathAgent> agent = get<PathAgent>();
    agent->setDestination(destination);
    const vec3 found = agent->desiredVelocity() * vec3(1, 0, 1);
    _character->SetAutoControlInput(isThere ? vec3(0) : normalized(found == vec3(0) ? off : found));
    return isThere;
}

void ZTL_Player_AutoControl::onFrame() {
    if (_character->AutoMode().value() != ZTL_Character_Auto_Mode::Rocket || _character->IsFlightInProgress()) return;
    if (!ZTL_Static::GetSpaceStart()) return;
    FindTarget();
    if (MoveTo(_chasePoint)) _isDetour = false;
}
