#include "game/tower/place/WayDown.h"

#include "engine/base/Clock.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(WayDown) { NEEDED(_cup, _gap, _beyond) }

Ref<SceneObject> WayDown::Next() const {
    constexpr float roof = 16, step = 1, nearly = 1; // metres
    constexpr float straight = 0.65f, near = 3;      // metres
    if (!MRV_Static::TessarPlayer) return nullptr;
    const vec3 way = MRV_Static::TessarPlayer->object().position() - object().position();
    const float out = dot(way, object().forward()), aside = dot(way, object().rotation() * axisRight);
    const bool isLeaving = out > -nearly; // an arrow would only hang in his back
    if (way.y < -step || glm::length(way) > roof || isLeaving) return nullptr;
    return std::abs(aside) < straight && out > -near ? _beyond : _gap;
}

// Unless somebody has pointed elsewhere since, or nowhere.
void WayDown::LeadOn() {
    PointerArrowInput before = std::exchange(_before, {});
    const Ref<SceneObject> goal = std::exchange(_goal, {});
    if (!goal || Tutorial_Arrow_Manager::Goal() != goal) return;
    if (before.End)
        Tutorial_Arrow_Manager::PointTo(std::move(before));
    else
        Tutorial_Arrow_Manager::Stop();
}

// While he lifts his cup the eye turns unseen; before that he isn't turned.
bool WayDown::IsFree() const {
    constexpr float patience = 1.5f; // seconds
    if (_goal) return Tutorial_Arrow_Manager::Goal() == _goal;
    if (Moment::isOn()) return Moment::isLifting();
    return Tutorial_Arrow_Manager::IsPointing() || _hasCup > patience; // wherever else he is led lies below
}

void WayDown::onFrame() {
    const Ref<SceneObject> next = Next();
    _hasCup = next && !_cup->activeSelf() ? _hasCup + gameClock.deltaTime : 0;
    if (!next) return LeadOn();
    if (_hasCup <= 0 || next == _goal || !IsFree()) return;
    if (!_goal) _before = Tutorial_Arrow_Manager::Way();
    _goal = next;
    // Until he is about to jump, however near he comes.
    Tutorial_Arrow_Manager::PointTo({.Start = &MRV_Static::TessarPlayer->object(), .End = next, .ReachedThreshold = 0});
}
