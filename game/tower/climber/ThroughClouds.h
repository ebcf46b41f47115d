// Clouds burst round whoever falls or climbs fast into their sea, and again as he comes out. Who climbs out of it above
// them is greeted by the sun, and looks back on them.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character {

class ThroughClouds : public Component {
    COMPONENT(ThroughClouds, Component)
    void onFirstFrame() override;
    void onFrame() override;
    bool ComesOut(); // above them, if that is worth it
    void Burst(const char* kit);

    Ref<SceneObject> _figure;

    float sea = 0, height = 0; // metres: where the clouds were, and he
    double cameOut = -INFINITY;
};

} // namespace RiridAzaDuvu::Character
