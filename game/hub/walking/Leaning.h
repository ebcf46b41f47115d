// A figure that leans ahead as it starts to run, and back as it stops. It watches how its parent gets about;
// whoever wants to turn the figure turns that, or lets it look aside for a while.
#pragma once
#include "engine/scene/Component.h"

class Leaning : public Component {
    COMPONENT(Leaning, Component)
public:
    float aside = 0; // degrees, from where its parent looks

private:
    void onEnable() override;
    void onAfterFrame() override;

    vec3 place{0}, velocity{0}; // of the parent, over the ground
    float lean = 0;             // degrees ahead
};
