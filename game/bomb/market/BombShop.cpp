/*
 * Fits the general shop, stall and stage to bombs: it registers their fields and operations,
 * supplies the ad breaks for opening and closing the shop, and passes a bomb from its event on to
 * the stage.
 */
#include "game/bomb/market/BombShop.h"

#include "engine/base/Log.h"
#include "game/hub/ads/AdsHelper.h"

namespace BombMode::Bomb::UI {

DESCRIBE(BombShop) {
    OPERATIONS(ShowOpenInterstitial, ShowCloseInterstitial, ScrollToCurrentBomb)
    d.also("itemPrototype", "item");
}
ALIASES(BombShopItem, BombDetailPanel)
DESCRIBE(Stand_Bomb_Shop) {}
DESCRIBE(Bomb_Stand_Special) { d.field<Ref<Good>>("bombConfig", &Self::_good, true); }
DESCRIBE(DigMode_UI_Confirm_Bomb) {}
DESCRIBE(DigMode_Bomb_Show) { d.also("bombRevealDelay", "revealDelay"); }

void BombShop::ShowOpenInterstitial() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::BombMode_UI_Popup_ShopBomb_Open);
}
void BombShop::ShowCloseInterstitial() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::BombMode_UI_Popup_ShopBomb_Close);
}

void Stand_Bomb_Shop::OpenBombShop() {
    CloseBombShop();
    BombFactory::CreateShop();
}

void DigMode_Bomb_Show::OnShowBomb(EventShowBomb& event) {
    // An event without a bomb ends here with a log line, before the config is dereferenced.
    if (!event.Config) return logError("[DigMode_Bomb_Show] EventShowBomb has no config!");
    PlayBombShowAnimation(*event.Config);
}

} // namespace BombMode::Bomb::UI
