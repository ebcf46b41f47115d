/*
 * Fits the shared hatching screens to a tower: the stage waits for the player's footing, and the
 * popup posts an event when it opens and when it closes.
 */
#include "game/tower/eggs/TowerEggScreens.h"

#include "engine/base/StaticBus.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/egg/GachaEvents.h"

ALIASES(MRV_Gacha_Item, MRV_Gacha_Toggle_Fast, MRV_Gacha_Info, MRV_Gacha_Camera)
DESCRIBE(MRV_Gacha_Popup) {}
DESCRIBE(MRV_Gacha_Manager) {}

// Without a player there is nobody to wait for, which counts as ready.
bool MRV_Gacha_Manager::IsPlayerReady() const { return !MRV_Static::TessarPlayer || MRV_Static::IsStableOnGround(); }
float MRV_Gacha_Manager::JumpDuration() const { return Eggs().IsInProgress.value() ? _petJumpDuration : 0.5f; }

void MRV_Gacha_Popup::onCreate() {
    HatchPopup::onCreate();
    StaticBus<Event_Gacha_Popup_Opened>::Post();
}
void MRV_Gacha_Popup::OnClosed() {
    HatchPopup::OnClosed();
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_Popup_HatchEggs_Close);
    StaticBus<Event_Gacha_Popup_Closed>::Post();
}
