// Pets at the windows of a tower: at each one somebody else. They hop for whoever climbs past.
#pragma once
#include "game/tower/place/Residents.h"

class WindowPets : public Residents {
    COMPONENT(WindowPets, Residents)
    void onFirstFrame() override;
    void onFrame() override;

    int next = 0; // the lowest window above the player
    double lastHop = -INFINITY;
};
