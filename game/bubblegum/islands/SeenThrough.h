// Who flies up through a sweet, or falls past it, never sees its inside: it draws in its belly before him, down to the
// floor that everything stands on.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Island {

class SeenThrough : public Component {
    COMPONENT(SeenThrough, Component)
    void onAfterFrame() override;

    Ref<SceneObject> sweet;
    vec3 low{0}, high{0}; // draws in while the eye is between these two corners, as its object has them,
    float radius = 0;     // or, as high as they are, so near to its object
    bool _isWithin = false;
};

} // namespace Game::Pelodrin::Island
