#include "game/hub/yard/Home.h"

#include "game/core/popups/PopupManager.h"
#include "game/hub/minigames/FactoryMinigame.h"

DESCRIBE(Home) {
    FIELDS(_play)
    OPERATIONS(ShowStalls)
}

void Home::ShowStalls() { FactoryMinigame::CreateSelection(); }

void Home::onFrame() {
    if (_play) _play->setActive(PopupManager::Count() == 0);
}
