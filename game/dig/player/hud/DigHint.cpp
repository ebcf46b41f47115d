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

} // namespace DiggerMode::Character::UI
