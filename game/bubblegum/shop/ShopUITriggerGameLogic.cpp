#include "game/bubblegum/shop/ShopUITriggerGameLogic.h"

#include "game/bubblegum/shop/ShopItemUIManager.h"
#include "game/toolkit/ui/PopupAnimator.h"

namespace Game::Pelodrin::Shop {

using Jorrin::JorrinFramework::UI::PopupAnimator;

DESCRIBE(ShopUITriggerGameLogic) {}

void ShopUITriggerGameLogic::Open() {
    Ref<ShopItemUIManager> shop = ShopItemUIManager::Instance();
    shop->get<PopupAnimator>()->Show(true);
    shop->TriggerAutoSelectAndScroll();
    shop->UpdateAllButtonStates();
    shop->ShowWhatToBuy();
}
void ShopUITriggerGameLogic::Close() { ShopItemUIManager::Instance()->get<PopupAnimator>()->Hide(true); }

} // namespace Game::Pelodrin::Shop
