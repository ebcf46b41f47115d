/*
 * Scales a target between its size at rest and its pressed size. One tween serves both directions,
 * so a finger lifted halfway turns the change round from the size reached so far.
 */
#include "game/core/widgets/UIPointers.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Button.h"

DESCRIBE(UIGraphicPressable) {
    FIELDS(_tfTarget, _scaleValue, _scaleSpeed)
    OPERATIONS(ScaleUp, ScaleDown)
}
DESCRIBE(UIGraphicScale) {}

void UIGraphicPressable::onCreate() {
    if (!_tfTarget) _tfTarget = &object();
}
// Whoever comes back is at rest.
void UIGraphicPressable::onDisable() {
    _isDown = false;
    // The rewind has to come first: a tween that is killed can no longer bring the size back to
    // rest.
    _tween.rewind();
    _tween.kill();
}

Tween& UIGraphicPressable::scaling() {
    if (_tween.active()) return _tween;
    // From 1 to 0.9 at speed 1 takes 0.1 seconds. The lower limit keeps a speed of 0 from dividing
    // by zero.
    float time = std::abs(_scaleValue.x - _scaleValue.y) / std::max(_scaleSpeed, 1e-3f);
    auto scale = [target = _tfTarget](float size) { target->setLocalScale(vec3(size)); };
    _tween = tween(numberTo(_tfTarget, _scaleValue.x, _scaleValue.y, time, scale)).unscaled().keep();
    // Starts at rest and waits, as the caller chooses the direction.
    _tween.pause();
    return _tween;
}
void UIGraphicPressable::ScaleUp() { scaling().forwards(); }
void UIGraphicPressable::ScaleDown() { scaling().backwards(); }

void UIGraphicPressable::onPointerDown(const PointerEvent&) {
    if (!pressable()) return;
    _isDown = true;
    ScaleUp();
}
void UIGraphicPressable::onPointerUp(const PointerEvent&) {
    if (std::exchange(_isDown, false)) ScaleDown();
}
void UIGraphicPressable::onPointerEnter(const PointerEvent&) {
    if (_isDown) ScaleUp();
}
void UIGraphicPressable::onPointerExit(const PointerEvent&) {
    // The finger still counts as down, so sliding back in presses again.
    if (_isDown) ScaleDown();
}

bool UIGraphicScale::pressable() {
    if (!_button) _button = get<Button>();
    // Without a button on the object nothing reacts.
    return _button && _button->interactable();
}
