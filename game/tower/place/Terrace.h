// A terrace round a tower. Its guest throws confetti for the player who climbs past.
#pragma once
#include "engine/scene/Component.h"

class Terrace : public Component {
    COMPONENT(Terrace, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<SceneObject> _guest;
    bool _isAhead = false; // above the player
};
