/*
 * Turns a key into the touches of a finger: Enter and Down when the key goes down on a button that
 * can be reached, then Up, Click and Exit when it is released. The flag ties the two halves
 * together.
 */
#include "game/core/widgets/ButtonKey.h"

#include "engine/ui/Interface.h"
#include "engine/ui/UiProbe.h"
#include "engine/ui/pointer/Pointers.h"

DESCRIBE(ButtonKey) { FIELDS(_key) }

constexpr int noFinger = -2; // none has this number

void ButtonKey::onFrame() {
    if (Input::wentDown(_key) && UiProbe::reach(&object()).reach == UiProbe::Reach::Fine) {
        _isPressed = true;
        for (auto kind : {Pointers::Kind::Enter, Pointers::Kind::Down})
            Pointers::send(&object(), kind, {.pointer = noFinger});
    }
    const bool isLost = !Interface::acceptsTouches(object());
    // When touches are lost, even as the key goes up, the press ends as cancelled.
    if (isLost || Input::wentUp(_key)) Release(isLost);
}

void ButtonKey::Release(bool cancelled) {
    // Cleared before anything is sent, so a release without a press, as from onDisable, sends
    // nothing.
    if (!std::exchange(_isPressed, false)) return;
    const PointerEvent event{.pointer = noFinger, .cancelled = cancelled};
    Pointers::send(&object(), Pointers::Kind::Up, event);
    if (!cancelled) Pointers::send(&object(), Pointers::Kind::Click, event);
    Pointers::send(&object(), Pointers::Kind::Exit, event);
}
