// Shows what stands below its object only while the eye is near: on far islands it would cost much and hardly be seen.
#pragma once
#include "engine/scene/Component.h"

class ShownNear : public Component {
    COMPONENT(ShownNear, Component)
private:
    void onAfterFrame() override;

    float _reach = 60; // metres from the object
    bool shown = true; // from the first frame on, so that everything is made while the scene loads
};
