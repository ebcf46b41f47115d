#include "game/tower/place/WayDown.h"

#include "engine/base/Clock.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(WayDown) { NEEDED(_cup) }

void WayDown::onFirstFrame() { _edge = object().position(); }

vec3 WayDown::FromEdge() const { return MRV_Static::TessarPlayer->object().position() - _edge; }

bool WayDown::IsPlayerUpHere() const {
    constexpr float roof = 16, step = 1, nearly = 1; // metres
    if (!MRV_Static::TessarPlayer) return false;
    const vec3 way = FromEdge();
    const bool isLeaving = dot(way, object().forward()) > -nearly; // an arrow would only hang in his back
    return way.y > -step && glm::length(way) < roof && !isLeaving;
}

// First to the gap in the rail, where the springboard lies. Who stands there is led on beyond its end, or his head
// would hide the arrow.
void WayDown::MoveOut() {
    constexpr float straight = 0.65f, gap = 2.5f, near = 3, beyond = 2.5f; // metres
    const vec3 way = FromEdge();
    const bool isThere =
        std::abs(dot(way, object().rotation() * axisRight)) < straight && dot(way, object().forward()) > -near;
    object().setPosition(_edge + object().forward() * (isThere ? beyond : -gap));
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
    if (isUp) MoveOut();
    _stands = isUp && !_cup->activeSelf() && !Moment::isOn() ? _stands + gameClock.deltaTime : 0;
    // Wherever else he is led lies below.
    const float patience = Tutorial_Arrow_Manager::IsPointing() ? 0 : 4; // seconds
    if (_stands <= patience || std::exchange(_isLeading, true)) return;
    _before = Tutorial_Arrow_Manager::Way();
    // Until he is about to jump, however near he comes.
    Tutorial_Arrow_Manager::PointTo(
        {.Start = &MRV_Static::TessarPlayer->object(), .End = &object(), .ReachedThreshold = 0});
}
