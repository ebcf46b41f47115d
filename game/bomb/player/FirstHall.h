// On the cup in the hall at the bottom: arrows lead there who has blasted his way down and only looks round.
#pragma once
#include "game/market/goods/FirstPurchase.h"

namespace BombMode::Character {

class FirstHall : public FirstPurchase {
    COMPONENT(FirstHall, FirstPurchase)
    bool IsDue() const override { return true; }
};

} // namespace BombMode::Character
