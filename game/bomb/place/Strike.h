// Celebrates a bomb of the player that throws several of the giant things below this object about, before his eyes.
#pragma once
#include "engine/scene/Component.h"

class Strike : public Component {
    COMPONENT(Strike, Component)
    void onFirstFrame() override;
    void OnBlast(vec3 blast, float radius);
    bool IsSeen(vec3 thing) const;

    Ref<SceneObject> _thrower;
    double _quietUntil = 0; // of the game's clock
};
