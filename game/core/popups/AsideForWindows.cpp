/*
 * Puts its control aside while more popups are open than the _own ones of its screen, and brings
 * it back as soon as the only extra one begins to close.
 */
#include "game/core/popups/AsideForWindows.h"

#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"

DESCRIBE(AsideForWindows) { FIELDS(_own) }

bool AsideForWindows::IsAside() const {
    const Ref<Popup> top = PopupManager::Top();
    const bool isLeft = top && top->isClosing() && PopupManager::Count() == _own + 1;
    return !isLeft && (_own ? PopupManager::Count() > _own : PopupManager::IsAnyOpen());
}
