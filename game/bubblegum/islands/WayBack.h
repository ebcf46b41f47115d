// At a portal: whoever is down here again without bubbles, and knows islands above, is led to the one that brings him
// back to the highest of them.
#pragma once
#include "game/bubblegum/items/ItemSO.h"
#include "game/market/goods/FirstVisit.h"

namespace Game::Pelodrin::Portal {

class WayBack : public FirstVisit {
    COMPONENT(WayBack, FirstVisit)
public:
    WayBack() { _returns = true, _comesFirst = -1; } // stands down here come first

private:
    bool IsDue() const override;

    Ref<Items::ItemSO> island; // that it leads to
};

} // namespace Game::Pelodrin::Portal
