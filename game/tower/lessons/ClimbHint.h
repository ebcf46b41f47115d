// A hand at the stick, for whoever hangs on the ladder and goes neither up nor down: after he has got his breath back.
#pragma once
#include "game/hub/lessons/HandHint.h"

class ClimbHint : public HandHint {
    COMPONENT(ClimbHint, HandHint)
    bool IsTime() const override;
};
