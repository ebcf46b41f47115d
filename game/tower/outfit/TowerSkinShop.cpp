/*
 * Registers the tower's skin shop, its stands and its dialog for content, and shows the
 * interstitial break that follows closing.
 */
#include "game/tower/outfit/TowerSkinShop.h"

#include "game/hub/ads/AdsHelper.h"

DESCRIBE(MRV_Stand_Skin_Shop) {}

namespace RiridAzaDuvu {

DESCRIBE(MRV_CharacterSkin_Shop) { OPERATIONS(ShowInterstitial, ScrollToCurrentSkin) }
ALIASES(CharacterSkin_Shop_Item, CharacterSkin_Shop_Preview)
DESCRIBE(MRV_Stand_CharacterSkin_Shop) {}
// Content calls it skinConfig; the value lands in the stall's own _good.
DESCRIBE(MRV_Stand_CharacterSkin_Special) { d.field<Ref<Good>>("skinConfig", &Self::_good, true); }
DESCRIBE(UIPopupConfirm_CharacterSkin) {}

void MRV_CharacterSkin_Shop::ShowInterstitial() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_Popup_ShopWing_Close);
}

} // namespace RiridAzaDuvu
