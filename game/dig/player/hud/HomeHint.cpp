#include "game/dig/player/hud/HomeHint.h"

#include "engine/base/Clock.h"
#include "engine/render/world/EarthCut.h"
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
    constexpr float worthIt = 0.2f, enough = 6, early = 1.2f; // part of the way to the bottom; seconds
    const Ref<EarthCut> earth = EarthCut::present();
    const bool isDeep = earth && _depth->CurrentDepth() > worthIt * earth->depth();
    return isDeep && !IsLearned() && _shown < enough ? early : HandHint::Patience();
}

} // namespace DiggerMode::Character::UI
