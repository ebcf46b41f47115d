#include "engine/ui/elements/Joystick.h"

#include "engine/input/Input.h"

DESCRIBE(Joystick) {
    FIELDS(_knob, _reach)
    OPERATIONS(direction, horizontal, vertical, dragging, reset)
    d.order(-50); // whoever walks by it sees this frame's direction
}

void Joystick::onPointerDown(const PointerEvent& event) {
    if (!dragging()) setFinger(event.pointer);
    onFrame();
}

void Joystick::onPointerUp(const PointerEvent& event) {
    if (event.pointer == finger) reset();
}

void Joystick::reset() {
    _direction = vec2(0);
    if (_knob) _knob->setAnchoredPosition(vec2(0));
    setFinger(-1);
}

void Joystick::setFinger(int now) {
    bool before = dragging();
    finger = now;
    if (dragging() != before) draggingChanged(dragging());
}

// Reads the touch itself: a drag would only begin after some pixels.
void Joystick::onFrame() {
    if (!dragging()) return;
    Ref<Rect> rect = get<Rect>();
    auto touch = std::ranges::find(Input::touches(), finger, &Touch::id);
    if (!rect || touch == Input::touches().end()) return;
    vec2 pull = (rect->toLocal(touch->position) - rect->box().center()) / std::max(1.0f, _reach);
    float length = glm::length(pull);
    _direction = length > 1 ? pull / length : pull;
    if (_knob) _knob->setAnchoredPosition(_direction * _reach);
}
