#include "engine/ui/elements/Joystick.h"

#include "engine/input/Input.h"
#include "engine/ui/Rect.h"

DESCRIBE(Joystick) {
    FIELDS(_knob, _reach)
    OPERATIONS(direction, horizontal, vertical, dragging, reset)
    d.order(-50); // whoever walks by it sees this frame's direction
}

void Joystick::onPointerDown(const PointerEvent& event) {
    lying = event.pointer, laid = event.position;
    takeUp(); // the newest one: whoever has just put it down means it
    onFrame();
}

void Joystick::onPointerUp(const PointerEvent& event) {
    const bool isHidden = !object().active(); // he hasn't lifted it
    if (event.pointer == lying && !isHidden) lying = -1;
    if (event.pointer == finger) reset();
}

// Who has left his thumb there while the stick was hidden goes on.
void Joystick::onEnable() {
    const auto isLeft = [this](const Touch& touch) { return touch.id == lying && touch.start == laid && !touch.ended; };
    if (std::ranges::none_of(Input::touches(), isLeft)) lying = -1;
    takeUp();
}

void Joystick::reset() {
    point(vec2(0));
    setFinger(-1);
}

void Joystick::takeUp() { setFinger(lying); }

void Joystick::setFinger(int now) {
    bool before = dragging();
    finger = now;
    if (dragging() != before) draggingChanged(dragging());
}

// Reads the touch itself: a drag would only begin after some pixels.
void Joystick::onFrame() {
    if (!dragging()) return point(Input::steering());
    Ref<Rect> rect = get<Rect>();
    auto touch = std::ranges::find(Input::touches(), finger, &Touch::id);
    if (touch == Input::touches().end()) return reset();
    if (!rect) return;
    point((rect->toLocal(touch->position) - rect->box().center()) / std::max(1.0f, _reach));
}

void Joystick::point(vec2 pull) {
    const float length = glm::length(pull);
    const vec2 before = std::exchange(_direction, length > 1 ? pull / length : pull);
    if (_knob && _direction != before) _knob->setAnchoredPosition(_direction * _reach);
}
