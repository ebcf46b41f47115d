// What the player gets for each somersault that he asks for: he hears the next tone of a chord, and something else
// flies about him than the last time.
#pragma once
#include "game/rocket/flight/ZTL_Character.h"

class SomersaultJoy : public ZTL_CharacterComponent {
    COMPONENT(SomersaultJoy, ZTL_CharacterComponent)
    void onCreate() override;
    void Answer();

    std::vector<std::string> _impacts; // from the first one of a flight on, and again
    size_t _turns = 0;                 // in this flight
};
