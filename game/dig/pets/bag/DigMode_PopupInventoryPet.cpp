#include "game/dig/pets/bag/DigMode_PopupInventoryPet.h"

#include "game/core/popups/Popup.h"
#include "game/hub/ads/AdsHelper.h"

namespace DiggerMode::Pet {

DESCRIBE(DigMode_PopupInventoryPet) {}

void DigMode_PopupInventoryPet::onCreate() {
    Popup()->onOpenEnd.add(this, &Self::ShowInterOpen);
    Popup()->onCloseEnd.add(this, &Self::ShowInterClose);
}
void DigMode_PopupInventoryPet::ShowInterOpen() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_InventoryPet_Open);
}
void DigMode_PopupInventoryPet::ShowInterClose() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_InventoryPet_Close);
}

} // namespace DiggerMode::Pet
