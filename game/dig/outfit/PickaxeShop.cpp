#include "game/dig/outfit/PickaxeShop.h"

#include "game/hub/ads/AdsHelper.h"

namespace DiggerMode::Pickaxe::UI {

DESCRIBE(PickaxeShop) {}
DESCRIBE(DigMode_Stand_Pickaxe_Shop) {}
DESCRIBE(DigMode_Stand_Pickaxe_Special) {}
DESCRIBE(DigMode_Pickaxe_Show) {}

Ref<Good> PickaxeShop::FindEquippedOrFirst() const {
    return SellsInOrder() ? Goods().Get(Goods().Default()) : Shop::FindEquippedOrFirst();
}
void PickaxeShop::OnOpened() { AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_ShopPickaxe_Open); }
void PickaxeShop::OnClosed() { AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_ShopPickaxe_Close); }

} // namespace DiggerMode::Pickaxe::UI
