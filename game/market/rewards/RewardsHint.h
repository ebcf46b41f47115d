// On the X of gifts and days: a hand shows how to leave once nothing is ready to be claimed.
#pragma once
#include "game/hub/lessons/HandHint.h"

class RewardsHint : public HandHint {
    COMPONENT(RewardsHint, HandHint)
    bool IsTime() const override;
};
