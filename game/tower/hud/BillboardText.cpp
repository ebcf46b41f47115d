/*
 * Turns its object after each frame along the line from the eye to it.
 */
#include "game/tower/hud/BillboardText.h"

DESCRIBE(BillboardText) { FIELDS(useMainCamera, targetCamera, lockAxisY) }

void BillboardText::onAfterFrame() {
    const Ref<Camera> eye = targetCamera ? targetCamera : useMainCamera ? Camera::main() : nullptr;
    if (!eye) return;
    const vec3 away = (object().position() - eye->object().position()) * (lockAxisY ? vec3(1, 0, 1) : vec3(1));
    // Right above or below the eye, lockAxisY leaves a length of 0, which can't be normalized: the
    // old rotation stays.
    if (glm::length(away) > 1e-5f) object().setRotation(lookRotation(glm::normalize(away)));
}
