#include "game/tower/climber/ClimberCamera.h"

#include "engine/base/Clock.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ClimberCamera) {
    NEEDED(_climber)
    FIELDS(_climbing, _climbingHeading, _time)
}

void ClimberCamera::onFirstFrame() {
    _rig = get<OrbitRig>();
    walking = _rig->_bottom;
    walkingHeading = _rig->horizontal();
    _climber->get<Movement::ClimbController>()->OnClimbStart.add(this, [this] { GoTo(_climbing, _climbingHeading); });
    _climber->get<Movement::CharacterMotor>()->OnLanded.add(this, [this](bool hasJustClimbed) {
        if (hasJustClimbed) GoTo(walking, walkingHeading);
    });
}

void ClimberCamera::GoTo(const OrbitRig::Ring& ring, float heading) {
    from = _rig->_bottom;
    to = ring;
    turn = shortestAngle(_rig->horizontal(), heading);
    way = 0;
}

void ClimberCamera::onFrame() {
    if (way >= 1) return;
    const float before = ease(Ease::InOutSine, way);
    way = _time > 0 ? std::min(1.f, way + gameClock.deltaTime / _time) : 1;
    const float now = ease(Ease::InOutSine, way);
    _rig->setHorizontal(_rig->horizontal() + turn * (now - before));
    _rig->_bottom.height = glm::mix(from.height, to.height, now);
    _rig->_bottom.radius = glm::mix(from.radius, to.radius, now);
    _rig->_bottom.aim = glm::mix(from.aim, to.aim, now);
}

} // namespace RiridAzaDuvu::Character
