/*
 * Leads the player to one goal at a time through a single shared instance. PointTo stores the goal
 * and switches the instance on; onAfterFrame then shows the arrow, hides it while something else
 * comes first, or ends the lead when the goal is reached or gone. Both endings go through End,
 * which stops before it tells the caller.
 */
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/lessons/Tutorial_Indicator_ArrowScroll.h"

DESCRIBE(Tutorial_Arrow_Manager) {}

void Tutorial_Arrow_Manager::EnsureInstance() {
    if (_INS) return;
    _INS = SceneObject::create("Tutorial_Arrow_Manager")->add<Tutorial_Arrow_Manager>();
    // Off until PointTo has filled _input; with an empty one onAfterFrame would take the goal for
    // missing.
    _INS->object().setActive(false);
}

void Tutorial_Arrow_Manager::PointTo(PointerArrowInput input) {
    EnsureInstance();
    // Replaces a goal that is still being led to, without calling its OnReached or OnMissing.
    _INS->_input = std::move(input);
    _INS->object().setActive(true);
    Camera::leadHero(Goal());
}
void Tutorial_Arrow_Manager::PointTo(const Ref<SceneObject>& start, const Ref<SceneObject>& end, float reachedThreshold,
                                     std::function<void()> onReached, std::function<void()> onMissing) {
    PointTo({.Start = start,
             .End = end,
             .ReachedThreshold = reachedThreshold,
             .OnReached = std::move(onReached),
             .OnMissing = std::move(onMissing)});
}
void Tutorial_Arrow_Manager::Stop() {
    constexpr double breath = 1.5; // seconds
    // Only a Stop that ends a lead starts this rest, so HandHint can call Stop in frame after
    // frame without prolonging it.
    if (IsPointing()) _INS->_restsUntil = gameClock.time + breath;
    if (_INS) _INS->object().setActive(false);
    Tutorial_Indicator_ArrowScroll::Hide();
}
// Takes back what PointTo told the camera, also when something other than Stop switches the object
// off.
void Tutorial_Arrow_Manager::onDisable() { Camera::leadHero({}); }

void Tutorial_Arrow_Manager::StopLeadingTo(const Ref<SceneObject>& goal) {
    if (Goal() == goal) Stop();
}

void Tutorial_Arrow_Manager::Arrive(const SceneObject& place) {
    if (const Ref<SceneObject> goal = Goal(); goal && goal->isBelow(place)) _INS->End(_INS->_input.OnReached);
}

void Tutorial_Arrow_Manager::SetSeen(bool isSeen) {
    if (isSeen && !_INS) return; // whoever says so as his scene ends makes no new one
    EnsureInstance();
    _INS->_isSeen = isSeen;
    if (!isSeen) Tutorial_Indicator_ArrowScroll::Hide();
}

void Tutorial_Arrow_Manager::SetBusy(float seconds) {
    EnsureInstance();
    // The last call counts, even if it is shorter: SetBusy(0) ends the busy time at once.
    _INS->_busyUntil = gameClock.time + seconds;
}

void Tutorial_Arrow_Manager::Rest(float seconds) {
    EnsureInstance();
    // A shorter rest never cuts a longer one: at time 10, with a rest until 12, Rest(0.3) leaves
    // 12.
    _INS->_restsUntil = std::max(_INS->_restsUntil, gameClock.time + seconds);
}
bool Tutorial_Arrow_Manager::HasRested() { return !_INS || gameClock.time >= _INS->_restsUntil; }

// Who stands in the earth doesn't see the lawn: an arrow to it would point at whatever is beside him.
static bool isOutOfEarth(vec3 goal) {
    const Ref<EarthCut> earth = EarthCut::present();
    constexpr float lawn = 1; // metres below it
    return earth && earth->isOpen() && earth->depthOf(goal.y) < lawn;
}

void Tutorial_Arrow_Manager::onAfterFrame() {
    // While unseen the goal is kept but not checked, so neither callback comes before
    // SetSeen(true).
    if (!_isSeen) return;
    // Has to come first, as the positions below are read through both references.
    if (!_input.Start || !_input.End) return End(_input.OnMissing);
    const vec3 start = _input.Start->position(), end = _input.End->position();
    // Measured straight from start to end, not along the corners of the way.
    if (glm::distance(start, end) <= _input.ReachedThreshold) return End(_input.OnReached);
    // One thing at a time: a hand first shows how to walk.
    if (Tutorial_Focus_Pointer::IsCalling() || HandHint::IsAnyPointingToIdler() || isOutOfEarth(end))
        return Tutorial_Indicator_ArrowScroll::Hide();
    Tutorial_Indicator_ArrowScroll::Show({.Start = start,
                                          .End = end,
                                          .Corners = _way.turns(start, end),
                                          .OffsetStart = _input.OffsetStart,
                                          .OffsetEnd = _input.OffsetEnd,
                                          .UseLowestY = _input.UseLowestY,
                                          .LocalScale = _input.Scale,
                                          .IsBusy = gameClock.time < _busyUntil});
}

// Whoever hears it may point on: by then it is over, and what it was told with is a copy.
void Tutorial_Arrow_Manager::End(std::function<void()> tell) {
    Stop();
    if (tell) tell();
}
