/*
 * Shows the stall's window with fresh contents when StandTrigger calls Open, and hides it when
 * StandTrigger calls Close.
 */
#include "game/bubblegum/shop/ShopUITriggerGameLogic.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(ShopUITriggerGameLogic) { FIELDS(shopPopupAnimator, shopItemManager) }

void ShopUITriggerGameLogic::Open() {
    if (!shopItemManager) shopItemManager = ShopItemUIManager::Instance();
    // Found through the manager, which must therefore be there first.
    if (!shopPopupAnimator) shopPopupAnimator = shopItemManager->get<Jorrin::JorrinFramework::UI::PopupAnimator>();
    shopPopupAnimator->Show(true);
    shopItemManager->TriggerAutoSelectAndScroll();
    shopItemManager->UpdateAllButtonStates();
    shopItemManager->ShowWhatToBuy();
}
// Needs no lookup: StandTrigger closes only after it has called Open.
void ShopUITriggerGameLogic::Close() { shopPopupAnimator->Hide(true); }

} // namespace Game::Pelodrin::Shop
