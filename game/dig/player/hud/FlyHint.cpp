#include "game/dig/player/hud/FlyHint.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/dig/DepthTracker.h"

namespace DiggerMode::Character::UI {

DESCRIBE(FlyHint) {}

void FlyHint::onFirstFrame() {
    HandHint::onFirstFrame();
    _motor = World::findByTag<Movement::DiggerCharacterMotor>("Player");
    _depth = World::findByTag<Movement::DepthTracker>("Player");
}

void FlyHint::onAfterFrame() {
    constexpr float inVain = 1, seen = 4; // seconds
    _shows = _motor->StoppedFor() > inVain ? seen : _shows - gameClock.deltaTime;
}

bool FlyHint::IsTime() const {
    constexpr float inHole = 1; // metres
    return _shows > 0 && _depth->CurrentDepth() > inHole;
}

} // namespace DiggerMode::Character::UI
