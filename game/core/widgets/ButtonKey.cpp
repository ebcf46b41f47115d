#include "game/core/widgets/ButtonKey.h"

#include "engine/ui/UiProbe.h"
#include "engine/ui/pointer/Pointers.h"

DESCRIBE(ButtonKey) { FIELDS(_key) }

void ButtonKey::onFrame() {
    const PointerEvent press{.pointer = -2}; // no finger has this number
    if (Input::wentDown(_key) && UiProbe::reach(&object()).reach == UiProbe::Reach::Fine) {
        _isPressed = true;
        Pointers::send(&object(), Pointers::Kind::Down, press);
    }
    if (!_isPressed || !Input::wentUp(_key)) return;
    _isPressed = false;
    Pointers::send(&object(), Pointers::Kind::Up, press);
    Pointers::send(&object(), Pointers::Kind::Click, press);
}
