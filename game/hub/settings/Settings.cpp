/*
 * Pauses the game from its creation until it starts to close, and asks for an ad once it has
 * closed. It stands on a view or on a popup and hooks the same two events of whichever it finds,
 * the view first. The home button adds the way to the yard to the end of closing.
 */
#include "game/hub/settings/Settings.h"

#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/elements/Button.h"
#include "game/core/popups/Popup.h"
#include "game/core/views/View.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/hub/shared/GameConstants.h"
#include "game/hub/shared/GameStatic.h"

DESCRIBE(Settings) {
    NEEDED(_goHome, _goMinigame, _btnHome)
    OPERATIONS(ShowInterstitial, ButtonHome_OnClick, Return)
}

void Settings::onCreate() {
    _view = get<UI::View>();
    if (!_view && !Popup()) return logError(label() + " is neither on a view nor on a popup");
    (_view ? _view->onCloseStart : Popup()->onCloseStart).add(this, &Settings::GoOn);
    (_view ? _view->onCloseEnd : Popup()->onCloseEnd).add(this, &Settings::ShowInterstitial);
    _btnHome->_onClick.add(this, &Settings::ButtonHome_OnClick);

    bool isHome = Scenes::active().index == GameConstants::SceneHome;
    _goHome->setActive(isHome);
    _goMinigame->setActive(!isHome);
    _isPausing = true;
    GameStatic::Pause();
}

// Also when its scene ends under it.
void Settings::GoOn() {
    // Both the start of closing and onDestroy() come here. The exchange lets only the first one
    // unpause, so a later one can't end a pause that somebody else has begun.
    if (std::exchange(_isPausing, false)) GameStatic::Unpause();
}

void Settings::ShowInterstitial() {
    if (!_isPausing) AdsHelper::ShowInterstitial(AdsPlacement::UI_Gameplay_PopupSettings_Close);
}

void Settings::ButtonHome_OnClick() {
    // Ignores presses while it closes, or Return() would be added twice.
    if (_view ? _view->IsClosing() : !CanClose()) return;
    (_view ? _view->onCloseEnd : Popup()->onCloseEnd).add(this, &Settings::Return);
    _view ? _view->Close() : Popup()->Close();
}
void Settings::Return() { SceneLoaderPlus::Load(GameConstants::SceneHome); }
