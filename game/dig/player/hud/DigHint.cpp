#include "game/dig/player/hud/DigHint.h"

#include "engine/scene/World.h"
#include "game/dig/player/FieldGuide.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DigHint) {}

void DigHint::onFirstFrame() {
    HandHint::onFirstFrame();
    _guide = World::findByTag<FieldGuide>("Player");
}

// Who has coins before he has dug, such as a present, isn't told two things.
bool DigHint::IsTime() const {
    return !(_guide && _guide->LeadsIdlers()) && (IsPointing() || !Tutorial_Arrow_Manager::IsPointing());
}

float DigHint::Patience() const {
    constexpr float soon = 1.5f; // seconds
    return _guide && _guide->HasLed() ? std::min(soon, HandHint::Patience()) : HandHint::Patience();
}

} // namespace DiggerMode::Character::UI
