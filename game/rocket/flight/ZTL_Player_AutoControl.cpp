#include "game/rocket/flight/ZTL_Player_AutoControl.h"

#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/flight/ZTL_Static.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_Player_AutoControl) {}

constexpr float arrived = 0.3f; // metres

void ZTL_Player_AutoControl::onCreate() {
    _character = get<ZTL_Character>();
    Data_ZTL::AutoMode().eventValueChanged.add(this, [this](ZTL_Character_Auto_Mode) {
        if (!_character->IsFlightInProgress()) _character->SetAutoControl(false);
    });
}

vec3 ZTL_Player_AutoControl::Goal() const {
    const ZTL_Space& space = *ZTL_Static::Space;
    const bool isVIP = !Data_ZTL::IsOver(Data_ZTL::RocketVIPUnlockTime()) && space.RocketVIPSpawner();
    const Ref<ZTL_RocketSpawner> field = isVIP ? space.RocketVIPSpawner() : space.RocketSpawner();
    const Ref<ZTL_Rocket> rocket = field->Nearest(object().position());
    return rocket ? rocket->object().position() : field->object().position();
}

void ZTL_Player_AutoControl::onFrame() {
    if (Data_ZTL::AutoMode().value() != ZTL_Character_Auto_Mode::Rocket || _character->IsFlightInProgress()) return;
    if (!ZTL_Static::Space) return;
    _character->SetAutoControl(true);
    const vec3 way = (Goal() - object().position()) * vec3(1, 0, 1);
    _character->SetAutoControlInput(glm::length(way) < arrived ? vec3(0) : glm::normalize(way));
}
