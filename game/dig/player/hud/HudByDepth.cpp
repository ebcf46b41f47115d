/*
 * Shows a widget either on the lawn or below it, by the player's depth, and lets its hand point
 * only at the market. The depth and the ground are looked up before the base class has its first
 * frame.
 */
#include "game/dig/player/hud/HudByDepth.h"

#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/hub/lessons/HandHint.h"

namespace DiggerMode::Character::UI {

DESCRIBE(HudByDepth) { FIELDS(_onLawn, _news, _hand) }

void HudByDepth::onFirstFrame() {
    _depth = World::findByTag<Movement::DepthTracker>("Player");
    _ground = World::find<TerrainRuntime>(true);
    ShownWhenUseful::onFirstFrame();
}

bool HudByDepth::IsOnLawn() const {
    constexpr float deep = 1.5f; // metres
    return !_depth || _depth->CurrentDepth() < deep;
}
// In the field he has something better to do.
bool HudByDepth::IsAtMarket() const {
    // Open ground at his position means the field; if the tracker or the terrain is missing, being
    // on the lawn is enough.
    return IsOnLawn() && !(_depth && _ground && _ground->field().isOpen(_depth->object().position()));
}
bool HudByDepth::IsUseful() const { return IsOnLawn() == _onLawn || (_news && _news->active()); }

void HudByDepth::onFrame() {
    ShownWhenUseful::onFrame();
    const bool isFree = IsAtMarket();
    // The hand is told of changes only; as _isFree starts true, it hears nothing at first if he
    // begins at the market.
    if (_hand && std::exchange(_isFree, isFree) != isFree) _hand->ShowWhile(isFree);
}

} // namespace DiggerMode::Character::UI
