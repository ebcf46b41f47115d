// The counter where gums are sold.
#pragma once
#include "game/bubblegum/shop/StandTrigger.h"

namespace Game::Pelodrin::Shop {

class ShopUITriggerGameLogic : public StandTrigger {
    COMPONENT(ShopUITriggerGameLogic, StandTrigger)
    void Open() override;
    void Close() override;
};

} // namespace Game::Pelodrin::Shop
