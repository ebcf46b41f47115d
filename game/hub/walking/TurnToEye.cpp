#include "game/hub/walking/TurnToEye.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"

void turnToEye(SceneObject& who, float past) {
    constexpr float pace = 7, near = 0.1f; // the larger, the sooner he has turned; metres: the eye is right above him
    const Ref<Camera> camera = Camera::main();
    if (!camera) return;
    const vec3 toEye = (camera->object().position() - who.position()) * vec3(1, 0, 1);
    if (glm::length(toEye) < near) return;
    const quat wish = fromEuler(0, yawOf(toEye) + past, 0);
    who.setRotation(slerp(who.rotation(), wish, 1 - std::exp(-gameClock.deltaTime * pace)));
}
