#include "game/tower/place/WayDown.h"

#include "engine/base/Clock.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(WayDown) {
    NEEDED(_cup)
    FIELDS(_patience)
}

bool WayDown::IsPlayerUpHere() const {
    constexpr float roof = 16, step = 1; // metres
    if (!MRV_Static::TessarPlayer) return false;
    const vec3 way = MRV_Static::TessarPlayer->object().position() - object().position();
    return way.y > -step && glm::length(way) < roof;
}

void WayDown::Lead(const Ref<SceneObject>& goal) const {
    if (goal)
        Tutorial_Arrow_Manager::PointTo({.Start = &MRV_Static::TessarPlayer->object(), .End = goal});
    else
        Tutorial_Arrow_Manager::Stop();
}

void WayDown::onFrame() {
    const bool isUp = IsPlayerUpHere();
    if (!isUp && std::exchange(_isLeading, false) && MRV_Static::TessarPlayer) Lead(std::exchange(_ledTo, nullptr));
    _stands = isUp && !_cup->activeSelf() && !Moment::isOn() ? _stands + gameClock.deltaTime : 0;
    if (_stands < _patience || std::exchange(_isLeading, true)) return;
    _ledTo = Tutorial_Arrow_Manager::Goal();
    Lead(&object());
}
