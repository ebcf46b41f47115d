/*
 * Switches the listed things, or else its object's children, as the main camera crosses a border;
 * they are touched only when the answer changes.
 */
#include "engine/render/world/ShownNear.h"

#include "engine/render/world/Camera.h"

DESCRIBE(ShownNear) { FIELDS(_things, _reach, _under) }

void ShownNear::onAfterFrame() {
    Ref<Camera> eye = Camera::main();
    if (!eye || sees(eye->object().position()) == shown) return;
    shown = !shown;
    for (const Ref<SceneObject>& thing : _things.empty() ? object().children() : _things)
        if (thing) thing->setActive(shown);
}

// Who stands at the border sees no flickering.
bool ShownNear::sees(vec3 eye) const {
    const vec3 way = eye - object().position();
    // With a reach of 60, things appear within 60 metres and go beyond 63.
    return glm::length(way) <= _reach * (shown ? 1.05f : 1) && -way.y <= _under + (shown ? 1 : 0);
}
