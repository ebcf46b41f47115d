#include "game/dig/player/hud/DigHint.h"

#include "engine/scene/World.h"
#include "game/dig/player/FieldGuide.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DigHint) {}

void DigHint::onFirstFrame() {
    HandHint::onFirstFrame();
    _guide = World::findByTag<FieldGuide>("Player");
}

bool DigHint::IsTime() const { return !_guide->LeadsIdlers(); }

float DigHint::Patience() const {
    constexpr float soon = 1.5f; // seconds
    return _guide->HasLed() ? std::min(soon, HandHint::Patience()) : HandHint::Patience();
}

} // namespace DiggerMode::Character::UI
