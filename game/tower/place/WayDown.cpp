#include "game/tower/place/WayDown.h"

#include "engine/base/Clock.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(WayDown) { NEEDED(_cup) }

bool WayDown::IsPlayerUpHere() const {
    constexpr float roof = 16, step = 1, nearly = 1; // metres
    if (!MRV_Static::TessarPlayer) return false;
    const vec3 way = MRV_Static::TessarPlayer->object().position() - object().position();
    const bool isLeaving = dot(way, object().forward()) > -nearly; // an arrow would only hang in his back
    return way.y > -step && glm::length(way) < roof && !isLeaving;
}

// Unless somebody has pointed elsewhere since, or nowhere.
void WayDown::LeadOn() {
    PointerArrowInput before = std::exchange(_before, {});
    if (Tutorial_Arrow_Manager::Goal() != Ref<SceneObject>(&object())) return;
    if (before.End)
        Tutorial_Arrow_Manager::PointTo(std::move(before));
    else
        Tutorial_Arrow_Manager::Stop();
}

void WayDown::onFrame() {
    const bool isUp = IsPlayerUpHere();
    if (!isUp && std::exchange(_isLeading, false)) LeadOn();
    _stands = isUp && !_cup->activeSelf() && !Moment::isOn() ? _stands + gameClock.deltaTime : 0;
    // Wherever else he is led lies below.
    const float patience = Tutorial_Arrow_Manager::IsPointing() ? 0 : 4; // seconds
    if (_stands <= patience || std::exchange(_isLeading, true)) return;
    _before = Tutorial_Arrow_Manager::Way();
    // Until he is about to jump, however near he comes.
    Tutorial_Arrow_Manager::PointTo(
        {.Start = &MRV_Static::TessarPlayer->object(), .End = &object(), .ReachedThreshold = 0});
}
