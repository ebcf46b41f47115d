/*
 * Counts the seconds without activity and, past the patience, has the body fidget and tells the
 * listeners of OnBored, over and over until something keeps him busy.
 */
#include "game/dig/player/body/Dawdling.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/body/DiggerAnimationController.h"
#include "game/dig/player/body/DiggerGreeting.h"
#include "game/dig/player/dig/DigCooldownSystem.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character {

DESCRIBE(Dawdling) { FIELDS(_patience, _pause) }

void Dawdling::onCreate() {
    _greeting = get<DiggerGreeting>();
    _body = get<Animation::DiggerAnimationController>();
    _rest = get<Movement::DigCooldownSystem>();
    _motor = get<Movement::DiggerCharacterMotor>();
}

bool Dawdling::IsBusy() const {
    return Input::isBusy() || _rest->IsDigging() || _motor->IsMoving() || !_motor->IsGrounded() ||
           _greeting->enabled() || Moment::isOn();
}

void Dawdling::onFrame() {
    _idle = IsBusy() ? 0 : _idle + gameClock.deltaTime;
    // With a patience of 3 and a pause of 5 he fidgets just past 3, 8 and 13 seconds; a busy frame
    // sets the first wait again.
    if (_idle == 0) _next = _patience;
    if (_idle <= _next) return;
    _next += _pause;
    _body->Fidget();
    OnBored();
}

} // namespace DiggerMode::Character
