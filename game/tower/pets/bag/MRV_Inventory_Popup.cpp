/*
 * Opening the bag clears the flag for new pets and then tells the static bus; closing it asks for
 * an interstitial break.
 */
#include "game/tower/pets/bag/MRV_Inventory_Popup.h"

#include "game/hub/ads/AdsHelper.h"

ALIASES(MRV_Inventory_Slot_Pet_Item, MRV_Inventory_Pet_Preview)
DESCRIBE(MRV_Inventory_Popup) {}
DESCRIBE(MRV_Inventory_Pet) {}
DESCRIBE(MRV_Inventory_Notify) {}
DESCRIBE(MRV_BetterPet) {}

void MRV_Inventory_Popup::onCreate() {
    MarketPopup::onCreate();
    Game::DataInventory::instance().NotifyNewPet().setValue(false);
    StaticBus<Event_MRV_Inventory_Opened>::Post();
}
void MRV_Inventory_Popup::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_Popup_Inventory_Close);
}
