#include "game/hub/yard/Home.h"

#include "game/core/popups/PopupManager.h"
#include "game/hub/minigames/FactoryMinigame.h"
#include "game/hub/scenes/SceneLoaderPlus.h"

DESCRIBE(Home) {
    NEEDED(_play)
    OPERATIONS(ShowSigns)
}

void Home::ShowSigns() { FactoryMinigame::CreateSelection(); }

void Home::onFrame() {
    const bool isCalm = PopupManager::Count() == 0 && !SceneLoaderPlus::IsUnderWay();
    if (std::exchange(isPlayShown, isCalm) == isCalm) return;
    if (isCalm)
        _play->Show();
    else
        _play->Hide(false);
}
