// Short knocks that the hand feels, where a device has them; all are counted.
#pragma once
#include <array>

#include "engine/describe/Describe.h"

ENUM(Haptic, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact)

class Haptics {
public:
    bool enabled = true; // the player's switch
    void play(Haptic haptic);
    void vibrate(); // the phone's plain buzz, which knows no switch

    std::array<int, 7> played{}; // by kind
};
