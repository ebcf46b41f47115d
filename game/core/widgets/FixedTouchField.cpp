/*
 * Keeps the last known place of each finger that went down here, and once a frame compares it with
 * the current touches. The difference of the newest finger gives the turn, the change in the gap
 * between two gives the zoom.
 */
#include "game/core/widgets/FixedTouchField.h"

#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"

DESCRIBE(FixedTouchField) {
    d.order(-10);           // before the camera that it turns
    d.ignored("panelRect"); // its own
}

void FixedTouchField::onPointerDown(const PointerEvent& event) {
    _fingers[event.pointer] = event.position;
    PointerId = event.pointer;
    Pressed = true;
}

void FixedTouchField::onPointerUp(const PointerEvent& event) {
    _fingers.erase(event.pointer);
    Pressed = false;
}

void FixedTouchField::onFrame() {
    // With one finger, or three, there is no gap to speak of, so it counts as 0.
    auto apart = [&] {
        return _fingers.size() == 2 ? glm::distance(_fingers.begin()->second, _fingers.rbegin()->second) : 0;
    };
    // On a screen 2160 high the unit is 0.5, so 100 pixels count as 50. The old gap must be
    // measured before the loop overwrites the places.
    const float unit = 1080 / float(std::max(1, Screen::size().y)), before = apart();
    _touchDist = vec2(0);
    for (const Touch& touch : Input::touches()) {
        auto finger = _fingers.find(touch.id);
        if (finger == _fingers.end()) continue;
        if (touch.id == PointerId) _touchDist = (touch.position - finger->second) * unit;
        finger->second = touch.position;
    }
    _deltaMagnitudeDiff = (before - apart()) * unit;
}
