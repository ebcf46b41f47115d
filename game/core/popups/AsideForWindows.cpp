#include "game/core/popups/AsideForWindows.h"

#include "engine/base/Clock.h"
#include "engine/base/Maths.h"
#include "game/core/popups/PopupManager.h"

DESCRIBE(AsideForWindows) { FIELDS(_own) }

void AsideForWindows::onFrame() {
    constexpr float fading = 0.15f; // seconds
    const bool isCovered = _own ? PopupManager::Count() > _own : PopupManager::IsAnyOpen();
    shown = moveTowards(shown, isCovered ? 0 : 1, gameClock.unscaledDeltaTime / fading);
}
