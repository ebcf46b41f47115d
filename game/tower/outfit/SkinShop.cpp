/*
 * Registers the skin shop and its two stands, and shows an interstitial break when the shop
 * closes.
 */
#include "game/tower/outfit/SkinShop.h"

#include "game/hub/ads/AdsHelper.h"

namespace RiridAzaDuvu {

DESCRIBE(MRV_CharacterSkin_Shop) {}
DESCRIBE(MRV_Stand_CharacterSkin_Shop) {}
DESCRIBE(MRV_Stand_CharacterSkin_Special) {}

void MRV_CharacterSkin_Shop::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_Popup_ShopWing_Close);
}

} // namespace RiridAzaDuvu
