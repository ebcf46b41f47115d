// On the X of a shop: a hand shows newcomers how to leave, once their coins pay for nothing better than they use,
// and they have tried something that was theirs already.
#pragma once
#include "game/hub/lessons/HandHint.h"

class LeaveHint : public HandHint {
    COMPONENT(LeaveHint, HandHint)
    bool IsTime() const override;
};
