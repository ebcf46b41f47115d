#include "game/dig/player/hud/HudByDepth.h"

#include "engine/scene/World.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace DiggerMode::Character::UI {

DESCRIBE(HudByDepth) { FIELDS(_onLawn, _news, _hand, _callsFromEarth) }

void HudByDepth::onFirstFrame() {
    _depth = World::findByTag<Movement::DepthTracker>("Player");
    ShownWhenUseful::onFirstFrame();
}

bool HudByDepth::IsOnLawn() const {
    constexpr float deep = 1.5f; // metres
    return !_depth || _depth->CurrentDepth() < deep;
}
bool HudByDepth::IsUseful() const { return IsOnLawn() == _onLawn || (_news && _news->active()); }

void HudByDepth::onFrame() {
    ShownWhenUseful::onFrame();
    const bool isFree = (IsOnLawn() || _callsFromEarth) && !Tutorial_Arrow_Manager::IsPointing();
    if (_hand && std::exchange(_isFree, isFree) != isFree) _hand->ShowWhile(isFree);
}

} // namespace DiggerMode::Character::UI
