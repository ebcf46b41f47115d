#include "game/core/widgets/ButtonKey.h"

#include "engine/ui/UiProbe.h"
#include "engine/ui/pointer/Pointers.h"

DESCRIBE(ButtonKey) { FIELDS(_key) }

void ButtonKey::onFrame() {
    const PointerEvent press{.pointer = -2}; // no finger has this number
    if (Input::wentDown(_key) && UiProbe::reach(&object()).reach == UiProbe::Reach::Fine) {
        _isPressed = true;
        for (auto kind : {Pointers::Kind::Enter, Pointers::Kind::Down}) Pointers::send(&object(), kind, press);
    }
    if (!_isPressed || !Input::wentUp(_key)) return;
    _isPressed = false;
    for (auto kind : {Pointers::Kind::Up, Pointers::Kind::Click, Pointers::Kind::Exit})
        Pointers::send(&object(), kind, press);
}
