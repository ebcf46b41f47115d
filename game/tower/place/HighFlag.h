// The player's flag stands on the ladder where he has let go of it, higher than ever. The next time he has a goal
// there, and pockets it as he passes.
#pragma once
#include "engine/scene/Component.h"

class HighFlag : public Component {
    COMPONENT(HighFlag, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<SceneObject> _top; // of the tower

    float highest = 0;      // metres, where he has been
    bool isCarried = false; // on this climb
    float shown = 0;        // share of its size
};
