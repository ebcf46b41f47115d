#include "game/tower/pets/bag/MRV_Inventory_Popup.h"

#include "engine/base/StaticBus.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/tower/pets/PetEvents.h"

DESCRIBE(MRV_Inventory_Popup) {}
DESCRIBE(MRV_Inventory_Notify) {}

void MRV_Inventory_Popup::onCreate() {
    PetBagPopup::onCreate();
    Game::DataInventory::NotifyNewPet().setValue(false);
    StaticBus<Event_MRV_Inventory_Pet_Updated>::Subscribe(this, [this] { Refresh(); });
}
void MRV_Inventory_Popup::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_Popup_Inventory_Close);
}
