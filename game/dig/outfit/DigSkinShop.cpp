/*
 * Opens the skin shop, scrolls it to the worn skin and asks for the ads around it.
 */
#include "game/dig/outfit/DigSkinShop.h"

#include "engine/ui/layout/ScrollView.h"
#include "game/hub/ads/AdsHelper.h"

namespace DiggerMode::CharacterSkin::UI {

DESCRIBE(DigMode_CharacterSkin_Shop) { OPERATIONS(ScrollToCurrentSkin, ShowOpenInterstitial, ShowCloseInterstitial) }
ALIASES(DigMode_CharacterSkin_Shop_Item, DigMode_CharacterSkin_DetailPanel)
DESCRIBE(DigMode_Stand_CharacterSkin_Shop) { OPERATIONS(ManualOpenShop) }

void DigMode_CharacterSkin_Shop::ScrollToCurrent() {
    const auto worn = Factory_DigMode_CharacterSkin::GetCurrent();
    if (!worn) return;
    // The list needs its final size before a position in it means anything.
    _scrollRect->layOutNow();
    // The place as a share of the list: sort order 5 among 20 skins gives 0.25. Without the casts,
    // whole division would give 0.
    _scrollRect->setPosition(float(worn->SortOrder()) / float(Goods().Configs().size()));
}
void DigMode_CharacterSkin_Shop::ShowOpenInterstitial() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_ShopCharacterSkin_Open);
}
void DigMode_CharacterSkin_Shop::ShowCloseInterstitial() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_ShopCharacterSkin_Close);
}

void DigMode_Stand_CharacterSkin_Shop::OpenCharacterSkinShop() {
    // Closes an open shop first, so that two never stand on top of each other.
    CloseCharacterSkinShop();
    Factory_DigMode_CharacterSkin::CreateShop();
}

} // namespace DiggerMode::CharacterSkin::UI
