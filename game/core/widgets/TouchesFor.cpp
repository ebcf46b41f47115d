/*
 * Whether the button can be reached is asked once, when the finger goes down, and the answer holds
 * for the up and the click of that touch.
 */
#include "game/core/widgets/TouchesFor.h"

#include "engine/ui/UiProbe.h"
#include "engine/ui/pointer/Pointers.h"

DESCRIBE(TouchesFor) { NEEDED(_button) }

void TouchesFor::onPointerDown(const PointerEvent& event) {
    _isPressed = UiProbe::reach(_button).reach == UiProbe::Reach::Fine;
    if (!_isPressed) return;
    Pointers::send(_button, Pointers::Kind::Enter, event);
    Pointers::send(_button, Pointers::Kind::Down, event);
}
void TouchesFor::onPointerUp(const PointerEvent& event) {
    // The flag stays set here, so that a click that comes after the up is still passed on.
    if (!_isPressed) return;
    Pointers::send(_button, Pointers::Kind::Up, event);
    Pointers::send(_button, Pointers::Kind::Exit, event);
}
void TouchesFor::onPointerClick(const PointerEvent& event) {
    if (_isPressed) Pointers::send(_button, Pointers::Kind::Click, event);
}
