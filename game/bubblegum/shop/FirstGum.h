// A better gum than the one that every newcomer chews.
#pragma once
#include "game/bubblegum/items/Chewables.h"
#include "game/market/goods/FirstPurchase.h"

namespace Game::Pelodrin::Shop {

class FirstGum : public FirstPurchase {
    COMPONENT(FirstGum, FirstPurchase)
    bool IsDue() const override;

    Ref<Chewing::ChewingGumSO> gum;
};

} // namespace Game::Pelodrin::Shop
