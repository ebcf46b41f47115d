#include "game/rocket/flight/ZTL_Player_AutoControl.h"

#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/flight/ZTL_Static.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_Player_AutoControl) {}

constexpr float arrived = 0.3f; // metres

void ZTL_Player_AutoControl::onCreate() {
    _character = get<ZTL_Character>();
    _agent = get<PathAgent>();
    Data_ZTL::AutoMode().eventValueChanged.add(this, [this](ZTL_Character_Auto_Mode) {
        if (!_character->IsFlightInProgress()) _character->SetAutoControl(false);
    });
}

vec3 ZTL_Player_AutoControl::Goal() {
    constexpr float patience = 2; // seconds
    const ZTL_Space& space = *ZTL_Static::Space;
    const bool isVIP = !Data_ZTL::IsOver(Data_ZTL::RocketVIPUnlockTime()) && space.RocketVIPSpawner();
    const Ref<ZTL_RocketSpawner> field = isVIP ? space.RocketVIPSpawner() : space.RocketSpawner();
    const vec3 place = object().position();
    const bool isGone = !_chaseRocket || _chaseRocket->IsTaken() || _chaseRocket->IsVIP() != isVIP;
    if (_headway.IsStuck(place, patience)) {
        _chaseRocket = field->Any();
        _headway.StartAnew();
    } else if (isGone)
        _chaseRocket = field->Nearest(place);
    return _chaseRocket ? _chaseRocket->object().position() : field->object().position();
}

vec3 ZTL_Player_AutoControl::Way() {
    const vec3 goal = Goal(), off = (goal - object().position()) * vec3(1, 0, 1);
    if (glm::length(off) < arrived) return vec3(0);
    _agent->setDestination(goal);
    const vec3 found = _agent->desiredVelocity();
    return glm::normalize(found == vec3(0) ? off : found);
}

void ZTL_Player_AutoControl::onFrame() {
    if (Data_ZTL::AutoMode().value() != ZTL_Character_Auto_Mode::Rocket || _character->IsFlightInProgress()) return;
    if (!ZTL_Static::Space) return;
    _character->SetAutoControl(true);
    _character->SetAutoControlInput(Way());
}
