#include "game/dig/eggs/DigEggScreens.h"

#include "game/hub/ads/AdsHelper.h"

namespace DiggerMode::Pet {

DESCRIBE(UI_PetGachaPopup) {}
DESCRIBE(DigMode_Gacha_Manager) {}
DESCRIBE(DigMode_EggHatchingVisual) {}

void UI_PetGachaPopup::OnClosed() {
    HatchPopup::OnClosed();
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_PetGacha_Close);
}

} // namespace DiggerMode::Pet
