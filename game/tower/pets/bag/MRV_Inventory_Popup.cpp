#include "game/tower/pets/bag/MRV_Inventory_Popup.h"

#include "engine/base/StaticBus.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/tower/pets/DataPet.h"

using Game::DataInventory;

DESCRIBE(MRV_Inventory_Popup) {}
DESCRIBE(MRV_Inventory_Notify) { NEEDED(_goNotify) }

void MRV_Inventory_Popup::onCreate() {
    MarketPopup::onCreate();
    StaticBus<Event_MRV_Inventory_Opened>::Post();
}
void MRV_Inventory_Popup::onFirstFrame() { DataInventory::NotifyNewPet().setValue(false); }
void MRV_Inventory_Popup::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_Popup_Inventory_Close);
}

void MRV_Inventory_Notify::onCreate() {
    UIButtonOpenPopup::onCreate();
    _goNotify->setActive(DataInventory::NotifyNewPet().value());
    DataInventory::NotifyNewPet().eventValueChanged.add(this, [this](bool isNew) { _goNotify->setActive(isNew); });
}
