// The player's flag goes up the ladder with him, and stays where he lets go. The next time he has a goal there, and
// takes it along as he passes.
#pragma once
#include "engine/scene/Component.h"

class HighFlag : public Component {
    COMPONENT(HighFlag, Component)
    void onFirstFrame() override;
    void onFrame() override;

    float highest = 0;      // metres, where he has been
    bool isCarried = false; // on this climb
};
