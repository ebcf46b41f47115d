/*
 * Ties the pickaxe shop, its stands and the reveal stage to the general market classes, adding the
 * pickaxes' own ad placements and events. What was won reaches the stage as an EventShowPickaxe,
 * posted when a pickaxe is revealed.
 */
#include "game/dig/outfit/PickaxeShop.h"

#include "engine/base/Log.h"
#include "game/hub/ads/AdsHelper.h"

DESCRIBE(DigShopStall) { FIELDS(showOnTriggerEnter, hideOnTriggerExit) }

namespace DiggerMode::Pickaxe::UI {

DESCRIBE(PickaxeShop) {
    OPERATIONS(ScrollToCurrentPickaxe, ShowOpenInterstitial, ShowCloseInterstitial)
    d.also("itemPrototype", "item");
}
ALIASES(PickaxeShopItem, PickaxeDetailPanel)
DESCRIBE(DigMode_Stand_Pickaxe_Shop) {}
DESCRIBE(DigMode_Stand_Pickaxe_Special) {
    d.field<Ref<Good>>("pickaxeConfig", &Self::_good, true);
    d.also("txtCoin", "txtValue");
}
DESCRIBE(DigMode_UI_Confirm_Pickaxe) {}
DESCRIBE(DigMode_Pickaxe_Show) {
    d.also("pickaxeVFX", "vfx");
    d.also("pickaxeNameText", "txtName");
    d.also("pickaxeDisplayPosition", "displayPosition");
    d.also("pickaxeRevealDelay", "revealDelay");
}

void PickaxeShop::onCreate() {
    // The base sets itself up before the first Refresh.
    ShopOver::onCreate();
    Refresh();
}
Ref<Good> PickaxeShop::FindEquippedOrFirst() const {
    // A shop that sells in order starts at the list's default good; otherwise the general rule
    // picks the equipped or first one.
    return SellsInOrder() ? Goods().Find(Goods().Default()) : Shop::FindEquippedOrFirst();
}
void PickaxeShop::ShowOpenInterstitial() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_ShopPickaxe_Open);
}
void PickaxeShop::ShowCloseInterstitial() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_ShopPickaxe_Close);
}

void DigMode_Stand_Pickaxe_Shop::OpenPickaxeShop() {
    // Closing first keeps a second shop from opening over the one that is there.
    ClosePickaxeShop();
    PickaxeFactory::CreateShop();
}

void DigMode_Pickaxe_Show::OnShowPickaxe(EventShowPickaxe& event) {
    // The config is used on the next line, so an event without one ends here with an error.
    if (!event.Config) return logError("[DigMode_Pickaxe_Show] EventShowPickaxe has no config!");
    Show(event.Config->Shown());
}

} // namespace DiggerMode::Pickaxe::UI
