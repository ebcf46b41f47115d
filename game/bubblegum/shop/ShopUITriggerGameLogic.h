// The counter where gums are sold.
#pragma once
#include "game/bubblegum/shop/ShopItemUIManager.h"
#include "game/bubblegum/shop/StandTrigger.h"
#include "game/toolkit/ui/PopupAnimator.h"

namespace Game::Pelodrin::Shop {

class ShopUITriggerGameLogic : public StandTrigger {
    COMPONENT(ShopUITriggerGameLogic, StandTrigger)
    void Open() override;
    void Close() override;

    // The scene's own window, unless others are named.
    Ref<Jorrin::JorrinFramework::UI::PopupAnimator> shopPopupAnimator;
    Ref<ShopItemUIManager> shopItemManager;
};

} // namespace Game::Pelodrin::Shop
