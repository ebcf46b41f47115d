/*
 * Decides when the flying hint is due, from how long the motor has been stopped. onAfterFrame
 * keeps the seconds left in _shows, and IsTime answers from them.
 */
#include "game/dig/player/hud/FlyHint.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::Character::UI {

DESCRIBE(FlyHint) {}

void FlyHint::onFirstFrame() {
    HandHint::onFirstFrame();
    _motor = World::findByTag<Movement::DiggerCharacterMotor>("Player");
    _tool = World::findByTag<Movement::IDigController>("Player");
    _depth = World::findByTag<Movement::DepthTracker>("Player");
}

void FlyHint::onAfterFrame() {
    constexpr float inVain = 1, seen = 4, inHole = 1; // seconds; metres
    const bool opensWay = _tool->IsDigging() || _tool->ComingBlast();
    // Near the surface, while digging or before a blast the hint ends at once, whatever time was
    // left.
    if (_depth->CurrentDepth() < inHole || opensWay)
        _shows = 0;
    else
        _shows = _motor->StoppedFor() > inVain ? seen : _shows - gameClock.deltaTime;
}

} // namespace DiggerMode::Character::UI
