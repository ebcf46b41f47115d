#include "game/bubblegum/shop/ShopUITriggerGameLogic.h"

#include "game/bubblegum/shop/ShopItemUIManager.h"
#include "game/toolkit/ui/PopupAnimator.h"

namespace Game::Pelodrin::Shop {

using Jorrin::JorrinFramework::UI::PopupAnimator;

DESCRIBE(ShopUITriggerGameLogic) {}

void ShopUITriggerGameLogic::onTriggerEnter(Ref<Collider> other) {
    Ref<ShopItemUIManager> shop = ShopItemUIManager::Instance();
    if (!shop || other->object().tag() != "Player") return;
    shop->get<PopupAnimator>()->Show(true);
    shop->TriggerAutoSelectAndScroll();
    shop->UpdateAllButtonStates();
}
void ShopUITriggerGameLogic::onTriggerExit(Ref<Collider> other) {
    Ref<ShopItemUIManager> shop = ShopItemUIManager::Instance();
    if (shop && other->object().tag() == "Player") shop->get<PopupAnimator>()->Hide(true);
}

} // namespace Game::Pelodrin::Shop
