#include "game/dig/player/hud/HudByDepth.h"

#include "engine/scene/World.h"
#include "engine/ui/Groups.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace DiggerMode::Character::UI {

DESCRIBE(HudByDepth) {
    NEEDED(_group)
    FIELDS(_onLawn, _news, _hand, _callsFromEarth)
}

void HudByDepth::onFirstFrame() {
    _depth = World::findByTag<Movement::DepthTracker>("Player");
    FadeBy(1);
}

void HudByDepth::FadeBy(float part) {
    constexpr float deep = 1.5f; // metres
    const bool isOnLawn = !_depth || _depth->CurrentDepth() < deep;
    const bool isShown = IsUseful() && (isOnLawn == _onLawn || (_news && _news->active()));
    _group->setAlpha(moveTowards(_group->alpha(), isShown, part));
    _group->setBlocksTouches(isShown);
    const bool isFree = (isOnLawn || _callsFromEarth) && !Tutorial_Arrow_Manager::IsPointing();
    if (_hand && std::exchange(_isFree, isFree) != isFree) _hand->ShowWhile(isFree);
}

} // namespace DiggerMode::Character::UI
