/*
 * Shows an interstitial ad when the skin shop opens and when it closes, each under its own
 * placement.
 */
#include "game/dig/outfit/SkinShop.h"

#include "game/hub/ads/AdsHelper.h"

namespace DiggerMode::CharacterSkin::UI {

DESCRIBE(DigMode_CharacterSkin_Shop) {}
DESCRIBE(DigMode_Stand_CharacterSkin_Shop) {}

void DigMode_CharacterSkin_Shop::OnOpened() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_ShopCharacterSkin_Open);
}
void DigMode_CharacterSkin_Shop::OnClosed() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_ShopCharacterSkin_Close);
}

} // namespace DiggerMode::CharacterSkin::UI
