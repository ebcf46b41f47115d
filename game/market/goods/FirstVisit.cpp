/*
 * Each frame a visit decides whether it may lead the player to its object. There is one goal for
 * all visits, so they compete for it by _comesFirst, and one that isn't due, is known or gets
 * disabled lets go of its own arrows.
 */
#include "game/market/goods/FirstVisit.h"

#include "engine/scene/World.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(FirstVisit) { FIELDS(_around, _reached, _comesFirst, _arrows, _returns) }
DESCRIBE(WayToGoods) {
    NEEDED(_goods)
    FIELDS(_after)
}

void FirstVisit::onFirstFrame() { _player = World::findByTag("Player"); }

bool FirstVisit::IsPlayerNear() const {
    const vec3 way = _player->position() - object().position();
    // The length includes the height: with {5, 2} a player 4 m away is near, but not if he stands
    // 2.5 m higher.
    return std::abs(way.y) < _around.y && glm::length(way) < _around.x;
}

bool FirstVisit::IsLedHere() const { return Tutorial_Arrow_Manager::Goal().get() == &object(); }
// Lessons never give way.
bool FirstVisit::IsLedElsewhere() const {
    if (Tutorial_Arrow_Manager::GivesWay()) return false;
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    const Ref<FirstVisit> other = goal ? goal->get<FirstVisit>() : nullptr;
    // A visit with 1 takes the arrows from one with 0, but not from another with 1, so equals
    // don't snatch them from each other.
    return !other || other->_comesFirst >= _comesFirst;
}

void FirstVisit::onDisable() { Tutorial_Arrow_Manager::StopLeadingTo(&object()); }

void FirstVisit::onFrame() {
    const Ref<SceneObject> here = &object();
    const bool isDue = _player && IsPlayerNear() && IsDue();
    // Arrival is forgotten once the visit is no longer due, so the next occasion leads him here
    // again.
    if (_returns) _isKnown &= isDue;
    if (_isKnown || !isDue) return Tutorial_Arrow_Manager::StopLeadingTo(here);
    const bool isLed = Tutorial_Arrow_Manager::IsPointing();
    if (isLed && (IsLedHere() || IsLedElsewhere())) return;
    if (!isLed && !Tutorial_Arrow_Manager::HasRested()) return;
    Tutorial_Arrow_Manager::PointTo({.Start = _player,
                                     .End = here,
                                     .ReachedThreshold = _reached,
                                     .OnReached = [self = Ref<Self>(this)] { self->Arrive(); },
                                     .Scale = _arrows});
}

bool WayToGoods::IsDue() const { return _goods->CanBuyBetter() && !(_after && _after->CanBuyBetter()); }
