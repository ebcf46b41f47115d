// At a pile: whoever has popped bubbles, holds none and is called nowhere else is led on to what lies there. It may pay
// for his next gum; and it is out of the gum machine's reach, as only there do his next ones grow.
#pragma once
#include "game/market/goods/FirstVisit.h"

namespace Game::Pelodrin::ItemPiles {

class ItemPileGameLogic;

class WayOn : public FirstVisit {
    COMPONENT(WayOn, FirstVisit)
public:
    WayOn() { _returns = true, _comesFirst = -1; } // stands come first

private:
    bool IsDue() const override;

    Ref<ItemPileGameLogic> pile;
};

} // namespace Game::Pelodrin::ItemPiles
