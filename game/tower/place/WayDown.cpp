#include "game/tower/place/WayDown.h"

#include "engine/base/Clock.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(WayDown) { NEEDED(_cup, _goal) }

constexpr float nearly = 1; // metres

bool WayDown::IsAheadOf(vec3 him) {
    constexpr float roof = 16, step = 1; // metres
    return him.y > -step && glm::length(him) < roof && him.z < -nearly;
}

// Whoever comes up to the rail beside the board is led round to the gap.
void WayDown::PlaceGoal(vec3 him) {
    constexpr float board = 2.5f, lane = 0.3f; // metres
    const float isBeside = clamp01(std::abs(him.x) - lane), isNear = clamp01((him.z + 2 * board) / nearly);
    _goal->setLocalPosition({0, 0, -board * isBeside * isNear});
}

void WayDown::LeadOn() {
    if (!IsLeading()) return;
    if (_before.End)
        Tutorial_Arrow_Manager::PointTo(std::exchange(_before, {}));
    else
        Tutorial_Arrow_Manager::Stop();
}

// While he lifts his cup the eye turns unseen; before that he isn't turned.
bool WayDown::IsFree() const {
    constexpr float patience = 1.5f; // seconds
    if (Moment::isOn()) return Moment::isLifting();
    return Tutorial_Arrow_Manager::IsPointing() || _hasCup > patience; // wherever else he is led lies below
}

void WayDown::onFrame() {
    if (!MRV_Static::TessarPlayer) return LeadOn();
    const vec3 him = object().toLocal(MRV_Static::TessarPlayer->object().position());
    const bool isAhead = IsAheadOf(him);
    _hasCup = isAhead && !_cup->activeSelf() ? _hasCup + gameClock.deltaTime : 0;
    if (!isAhead) return LeadOn();
    PlaceGoal(him);
    if (_hasCup <= 0 || IsLeading() || !IsFree()) return;
    _before = Tutorial_Arrow_Manager::Way();
    // Until he is about to jump, however near he comes.
    Tutorial_Arrow_Manager::PointTo(
        {.Start = &MRV_Static::TessarPlayer->object(), .End = _goal, .ReachedThreshold = 0});
}
