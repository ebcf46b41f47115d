// Leads to the runway whoever has nothing better to do. All other visits come first.
#pragma once
#include "game/market/goods/FirstVisit.h"

class NextFlight : public FirstVisit {
    COMPONENT(NextFlight, FirstVisit)
public:
    NextFlight() { _returns = true; }

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    bool IsDue() const override;
};
