/*
 * Opens the selection of minigames on the yard's first frame, and again whenever the play button
 * asks for it. The button is shown while no popup is open and no scene is loading.
 */
#include "game/hub/yard/Home.h"

#include "game/core/popups/PopupManager.h"
#include "game/core/widgets/UIGroup.h"
#include "game/hub/minigames/FactoryMinigame.h"
#include "game/hub/scenes/SceneLoaderPlus.h"

DESCRIBE(Home) {}
DESCRIBE(PlayButton) {
    NEEDED(_button)
    OPERATIONS(ShowSigns)
}

void Home::onFirstFrame() { FactoryMinigame::CreateSelection(); }
void PlayButton::ShowSigns() { FactoryMinigame::CreateSelection(); }

void PlayButton::onFrame() {
    const bool isCalm = PopupManager::Count() == 0 && !SceneLoaderPlus::IsUnderWay();
    // Show and Hide are called when the state turns, not in each frame, which would start them
    // over and over.
    if (std::exchange(isShown, isCalm) == isCalm) return;
    if (isCalm)
        _button->Show();
    else
        _button->Hide(false);
}
