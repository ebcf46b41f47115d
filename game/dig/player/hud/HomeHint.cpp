#include "game/dig/player/hud/HomeHint.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"

namespace DiggerMode::Character::UI {

DESCRIBE(HomeHint) {}

void HomeHint::onFirstFrame() {
    HandHint::onFirstFrame();
    _depth = World::findByTag<Movement::DepthTracker>("Player");
}

void HomeHint::onAfterFrame() {
    if (IsPointing()) _shown += gameClock.deltaTime;
}

bool HomeHint::IsTime() const {
    constexpr float deep = 15, enough = 6; // metres; seconds
    return _depth->CurrentDepth() > deep && _shown < enough;
}

} // namespace DiggerMode::Character::UI
