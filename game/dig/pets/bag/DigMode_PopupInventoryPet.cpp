#include "game/dig/pets/bag/DigMode_PopupInventoryPet.h"

#include "game/hub/ads/AdsHelper.h"

namespace DiggerMode::Pet {

DESCRIBE(DigMode_PopupInventoryPet) {}

void DigMode_PopupInventoryPet::OnOpened() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_InventoryPet_Open);
}
void DigMode_PopupInventoryPet::OnClosed() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_InventoryPet_Close);
}

} // namespace DiggerMode::Pet
