// A place further on: whoever has popped his bubbles is led towards it, until he is out of the gum machine's reach.
// Only from there on do his next ones grow.
#pragma once
#include "game/market/goods/FirstVisit.h"

namespace Game::Pelodrin::Selling {

class WayOn : public FirstVisit {
    COMPONENT(WayOn, FirstVisit)
public:
    WayOn() { _returns = true, _comesFirst = -1; } // stands come first

private:
    bool IsDue() const override;
};

} // namespace Game::Pelodrin::Selling
