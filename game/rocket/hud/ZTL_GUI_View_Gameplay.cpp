/*
 * Clears the screen for the egg popup: its opened and closed events both lead to ShowContent,
 * which hides or shows everything here and the player's controls together.
 */
#include "game/rocket/hud/ZTL_GUI_View_Gameplay.h"

#include "engine/ui/Groups.h"
#include "game/character/player/PlayerGUI.h"
#include "game/rocket/eggs/ZTL_Gacha.h"

DESCRIBE(ZTL_GUI_View_Gameplay) {
    NEEDED(_rectTransCoin, _rectTransRocket)
    d.ignored("root", "content"); // itself
}

void ZTL_GUI_View_Gameplay::onCreate() {
    SingletonComponent::onCreate();
    StaticBus<Event_ZTL_Gacha_Popup_Opened>::Subscribe(this, [this] { ShowContent(false); });
    StaticBus<Event_ZTL_Gacha_Popup_Closed>::Subscribe(this, [this] { ShowContent(true); });
}
void ZTL_GUI_View_Gameplay::ShowContent(bool isShown) {
    // Only the alpha changes; the counters' own active flags, which ZTL_Tutorial checks, stay as
    // they are.
    get<CanvasGroup>()->setAlpha(isShown ? 1 : 0);
    StaticBus<Event_Player_GUI_SetActive>::Post({isShown});
}
