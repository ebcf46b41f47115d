#include "game/dig/outfit/PickaxeShop.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/ads/AdsHelper.h"

namespace DiggerMode::Pickaxe::UI {

DESCRIBE(PickaxeShop) {}
DESCRIBE(DigMode_Stand_Pickaxe_Shop) {}
DESCRIBE(DigMode_Stand_Pickaxe_Special) { NEEDED(_pickaxeConfig) }
DESCRIBE(DigMode_Pickaxe_Show) {}

Ref<Good> PickaxeShop::FirstChoice() const {
    return SellsInOrder() ? Goods().Get(Goods().Default()) : Shop::FirstChoice();
}
void PickaxeShop::OnOpened() { AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_ShopPickaxe_Open); }
void PickaxeShop::OnClosed() { AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_ShopPickaxe_Close); }

std::string DigMode_Stand_Pickaxe_Special::Value() const {
    return "Power x" + UtilsNumber::FormatPoint(_pickaxeConfig->PowerMultiplier, 2);
}
std::function<void()> DigMode_Stand_Pickaxe_Special::Reward() const {
    return [pickaxe = _pickaxeConfig] {
        StaticBus<EventShowPickaxe>::Post({pickaxe});
        pickaxe->Receive();
    };
}

} // namespace DiggerMode::Pickaxe::UI
