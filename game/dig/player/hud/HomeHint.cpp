/*
 * Times the hint for going home by the share of the way down. onAfterFrame adds up how long the
 * hand has pointed, and IsTime ends it after 6 seconds in all or from three quarters of the depth.
 */
#include "game/dig/player/hud/HomeHint.h"

#include "engine/base/Clock.h"
#include "engine/render/world/EarthCut.h"
#include "engine/scene/World.h"
#include "game/dig/player/body/LayerSense.h"

namespace DiggerMode::Character::UI {

DESCRIBE(HomeHint) {}

void HomeHint::onFirstFrame() {
    HandHint::onFirstFrame();
    _depth = World::findByTag<Movement::DepthTracker>("Player");
    if (auto layers = World::findByTag<LayerSense>("Player"))
        layers->OnLayerEntered.add(this, [this](const std::string& layer) {
            // An empty name marks the end of a trip, so the next one has its 6 seconds again.
            if (layer.empty()) _shown = 0;
        });
}

void HomeHint::onAfterFrame() {
    if (IsPointing()) _shown += gameClock.deltaTime;
}

float HomeHint::WayDown() const {
    const Ref<EarthCut> earth = EarthCut::present();
    // 10 metres in earth 40 deep give 0.25; without any earth he counts as at the top.
    return earth ? _depth->CurrentDepth() / earth->depth() : 0;
}

bool HomeHint::IsTime() const {
    constexpr float nearCup = 0.75f, enough = 6; // of the way down; seconds
    return WayDown() < nearCup && _shown < enough;
}

float HomeHint::Patience() const {
    constexpr float worthIt = 0.2f, early = 1.2f; // of the way down; seconds
    return WayDown() > worthIt && !IsLearned() ? early : HandHint::Patience();
}

} // namespace DiggerMode::Character::UI
