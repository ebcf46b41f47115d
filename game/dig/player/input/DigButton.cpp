/*
 * Turns presses into taps for the dig handler and shows the rest on the button. A press while
 * falling is held back until he lands, and one during the rest is tried again when the rest ends.
 * _resting is the bar's state as of the last frame, by which onFrame notices a rest's start and
 * end.
 */
#include "game/dig/player/input/DigButton.h"

#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Button.h"
#include "game/dig/player/DiggerCharacterMotor.h"

DESCRIBE(DigButton) {
    NEEDED(_taps, _rest, _icon, _filling, _hint)
    FIELDS(_needsGround)
}

void DigButton::onCreate() {
    _taps->AddDigAction(this, [this] {
        _hint->Learned();
        if (_resting) get<Button>()->shakeHead();
    });
}

void DigButton::onFirstFrame() {
    if (const Ref<SceneObject> player = World::findByTag("Player"))
        _digger = player->get<DiggerMode::Character::Movement::DiggerCharacterMotor>();
}

bool DigButton::FallsYet() const {
    // Rising or flying doesn't count as falling, so a press then digs at once.
    return _needsGround && _digger && !_digger->IsGrounded() && !_digger->IsFlying() && _digger->Velocity().y < 0;
}

void DigButton::onPointerDown(const PointerEvent&) {
    _cameEarly = _resting;
    _waits = !_resting && FallsYet();
    if (!_waits) _taps->Tap();
}

void DigButton::onFrame() {
    if (_waits && !FallsYet()) {
        _waits = false;
        _taps->Tap();
    }
    // Taken before _resting is renewed below, since the end of a rest shows only in the difference
    // between the two.
    const bool rested = _resting && !_rest->IsDigging();
    if (!_resting && _rest->IsDigging()) _hint->Learned(); // automatic ones, too
    _resting = _rest->IsDigging();
    _icon->setAlpha(_resting ? 0.3f : 1);
    _filling->setFillAmount(_rest->DigProgress());
    if (!rested) return;
    _ready = tween(punchScale(&object(), vec3(0.1f), 0.3f, 4));
    _ready.endWith(this);
    // The early press counts only if the finger is still down, and is forgotten either way, so it
    // can't set off a later dig.
    if (std::exchange(_cameEarly, false) && get<Button>()->state() == ButtonState::Pressed) _taps->Tap();
}
