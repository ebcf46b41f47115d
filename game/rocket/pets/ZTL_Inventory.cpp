/*
 * Clears the mark for new pets as soon as the popup is created, and calls for an interstitial
 * break when it closes.
 */
#include "game/rocket/pets/ZTL_Inventory.h"

#include "game/hub/ads/AdsHelper.h"

ALIASES(ZTL_Inventory_Slot_Item, ZTL_Inventory_Pet_Preview)
DESCRIBE(ZTL_Inventory) {}
DESCRIBE(ZTL_Inventory_Pet) {}
DESCRIBE(ZTL_Inventory_Button) {}
DESCRIBE(ZTL_BetterPet) {}

void ZTL_Inventory::onCreate() {
    MarketPopup::onCreate();
    Game::Data_ZTL_Inventory::instance().IsNotified().setValue(false);
}
void ZTL_Inventory::OnClosed() { AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_UI_Popup_Inventory_Close); }
