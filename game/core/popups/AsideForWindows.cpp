#include "game/core/popups/AsideForWindows.h"

#include "engine/base/Clock.h"
#include "engine/base/Maths.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"

DESCRIBE(AsideForWindows) { FIELDS(_own) }

void AsideForWindows::onFrame() {
    constexpr float fading = 0.15f; // seconds
    const Ref<Popup> top = PopupManager::Top();
    const bool isLeft = top && top->isClosing() && PopupManager::Count() == _own + 1;
    const bool isCovered = !isLeft && (_own ? PopupManager::Count() > _own : PopupManager::IsAnyOpen());
    shown = moveTowards(shown, isCovered ? 0 : 1, gameClock.unscaledDeltaTime / fading);
}
