// At the ladder's foot: leads whoever has bought, hatched or landed back to it, and whoever stands about. All other
// visits come first.
#pragma once
#include "game/market/goods/FirstVisit.h"

class NextClimb : public FirstVisit {
    COMPONENT(NextClimb, FirstVisit)
public:
    NextClimb() { _returns = true, _comesFirst = -1; }

private:
    void onAfterFrame() override;
    bool IsDue() const override;

    bool _isAway = false; // from where he first stood, with the ladder before him; or he doesn't see it
    float _below = 0;     // seconds since he has come down, and was paid
};
