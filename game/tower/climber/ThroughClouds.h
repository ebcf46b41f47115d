// Clouds burst round whoever falls or climbs fast into their sea, and again as he comes out.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character {

class ThroughClouds : public Component {
    COMPONENT(ThroughClouds, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<SceneObject> _figure;

    float sea = 0, height = 0; // metres: where the clouds were, and he
};

} // namespace RiridAzaDuvu::Character
