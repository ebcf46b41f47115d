// Whoever falls where there is no ground below him, however deep, stands where he began again.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"

class ComesBack : public Component {
    COMPONENT(ComesBack, Component)
    void onFirstFrame() override { _start = object().position(); }
    void onFrame() override;
    bool IsOverGround() const;
    void Return();

    SceneEvent _onBack; // for what else belongs to a new start

    vec3 _start{0};
    double _nextLook = 0; // game time
    bool _wasLost = false;
};
