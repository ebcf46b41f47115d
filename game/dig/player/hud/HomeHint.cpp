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

float HomeHint::Patience() const {
    constexpr float deep = 15, enough = 6, early = 1.2f; // metres; seconds
    const bool isEarly = !IsLearned() && _shown < enough && _depth->CurrentDepth() > deep;
    return isEarly ? early : HandHint::Patience();
}

} // namespace DiggerMode::Character::UI
