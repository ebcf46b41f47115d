#include "game/dig/player/input/DigButton.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Button.h"

DESCRIBE(DigButton) { NEEDED(_taps, _rest, _icon, _filling, _hint) }

void DigButton::onCreate() {
    _taps->AddDigAction(this, [this] {
        _hint->Learned();
        if (_resting) get<Button>()->shakeHead();
    });
}

void DigButton::onPointerDown(const PointerEvent&) {
    _cameEarly = _resting;
    _taps->Tap();
}

void DigButton::onFrame() {
    const bool rested = _resting && !_rest->IsDigging();
    if (!_resting && _rest->IsDigging()) _hint->Learned(); // automatic ones, too
    _resting = _rest->IsDigging();
    _icon->setAlpha(_resting ? 0.3f : 1);
    _filling->setFillAmount(_rest->DigProgress());
    if (!rested) return;
    _ready = tween(punchScale(&object(), vec3(0.1f), 0.3f, 4));
    _ready.endWith(this);
    if (std::exchange(_cameEarly, false) && get<Button>()->state() == ButtonState::Pressed) _taps->Tap();
}
