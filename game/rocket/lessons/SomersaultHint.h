// A hand that taps beside whoever rides his rocket, until he has somersaulted by himself. On his first flight there is
// enough to see.
#pragma once
#include "game/hub/lessons/HandHint.h"

class SomersaultHint : public HandHint {
    COMPONENT(SomersaultHint, HandHint)
    void onCreate() override;
    void onAfterFrame() override;
    bool IsTime() const override;

    bool _hasFlown = false; // before this flight
    float _flies = 0;       // seconds since his rocket was lit
};
