#include "game/rocket/pets/ZTL_Inventory.h"

#include "engine/base/StaticBus.h"
#include "game/hub/ads/AdsHelper.h"

DESCRIBE(ZTL_Inventory) {}
DESCRIBE(ZTL_Inventory_Button) {}

void ZTL_Inventory::onCreate() {
    PetBagPopup::onCreate();
    Game::Data_ZTL_Inventory::IsNotified().setValue(false);
    StaticBus<Event_ZTL_Inventory_Pet_Updated>::Subscribe(this, [this] { Refresh(); });
}
void ZTL_Inventory::OnClosed() { AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_UI_Popup_Inventory_Close); }
