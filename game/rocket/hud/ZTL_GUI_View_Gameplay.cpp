#include "game/rocket/hud/ZTL_GUI_View_Gameplay.h"

#include "engine/ui/Groups.h"
#include "game/character/player/PlayerGUI.h"
#include "game/rocket/eggs/ZTL_Gacha.h"
#include "game/rocket/flight/ZTL_Character.h"

DESCRIBE(ZTL_GUI_View_Gameplay) { NEEDED(_rectTransCoin, _rectTransRocket, _ground) }

void ZTL_GUI_View_Gameplay::onCreate() {
    SingletonComponent::onCreate();
    StaticBus<Event_ZTL_Gacha_Popup_Opened>::Subscribe(this, [this] { ShowContent(false); });
    StaticBus<Event_ZTL_Gacha_Popup_Closed>::Subscribe(this, [this] { ShowContent(true); });
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) ShowGround(false);
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) ShowGround(true);
    });
}
void ZTL_GUI_View_Gameplay::ShowGround(bool isShown) {
    for (const Ref<SceneObject>& part : _ground) part->setActive(isShown);
}
void ZTL_GUI_View_Gameplay::ShowContent(bool isShown) {
    get<CanvasGroup>()->setAlpha(isShown ? 1 : 0);
    StaticBus<Event_Player_GUI_SetActive>::Post({isShown});
}
