#include "engine/render/world/ShownNear.h"

#include "engine/render/world/Camera.h"

DESCRIBE(ShownNear) { FIELDS(_reach) }

void ShownNear::onAfterFrame() {
    Ref<Camera> eye = Camera::main();
    if (!eye) return;
    const float reach = shown ? _reach * 1.05f : _reach; // who stands at the border sees no flickering
    const bool near = glm::distance(eye->object().position(), object().position()) <= reach;
    if (near == shown) return;
    shown = near;
    for (const Ref<SceneObject>& thing : object().children()) thing->setActive(near);
}
