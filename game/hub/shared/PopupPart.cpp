/*
 * Looks up the popup beside it on first use, keeps it, and asks it whether it may close.
 */
#include "game/hub/shared/PopupPart.h"

#include "game/core/popups/Popup.h"

DESCRIBE(PopupPart) {
    d.ignored("popup"); // the one beside it
}

Ref<Popup> PopupPart::Popup() const {
    if (!_popup) _popup = get<::Popup>();
    return _popup;
}
void PopupPart::CloseForGood() {
    if (!Popup()) return;
    if (_popup->sequence().playing()) _popup->onOpenEnd.add(this, &PopupPart::CloseForGood);
    _popup->CloseForced();
}
bool PopupPart::IsClosing() const { return Popup()->isClosing(); }
// Popup() has to come first: it fills _popup, which the rest reads.
bool PopupPart::CanClose() const { return Popup() && !_popup->isLocked() && !_popup->sequence().playing(); }
