#include "game/bomb/market/BombShop.h"

#include "game/hub/ads/AdsHelper.h"

namespace BombMode::Bomb::UI {

DESCRIBE(BombShop) {}
DESCRIBE(Stand_Bomb_Shop) {}
DESCRIBE(Bomb_Stand_Special) {}
DESCRIBE(DigMode_Bomb_Show) {}

void BombShop::OnOpened() { AdsHelper::ShowInterstitialBreak(AdsPlacement::BombMode_UI_Popup_ShopBomb_Open); }
void BombShop::OnClosed() { AdsHelper::ShowInterstitialBreak(AdsPlacement::BombMode_UI_Popup_ShopBomb_Close); }

} // namespace BombMode::Bomb::UI
