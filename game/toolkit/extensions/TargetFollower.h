// Glides after something, in the axes that are wanted.
#pragma once
#include "engine/scene/Component.h"

namespace Jorrin::JorrinFramework {

class TargetFollower : public Component {
    COMPONENT(TargetFollower, Component)
    void onAfterFrame() override;

    Ref<SceneObject> target;
    bool followX = true, followY = true, followZ = true;
    float offsetX = 0, offsetY = 0, offsetZ = 0; // metres from the target
    float smoothTime = 0.3f;                     // seconds that it lags behind
    vec3 _velocity{0};
};

} // namespace Jorrin::JorrinFramework
