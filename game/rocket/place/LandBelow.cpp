#include "game/rocket/place/LandBelow.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"

DESCRIBE(LandBelow) {}

void LandBelow::onAfterFrame() {
    constexpr float comes = 230, whole = 340, highest = 4600; // metres up: it rises into the picture, and is smallest
    constexpr float heading = 24, aside = 17;                 // degrees: where summits are looked at; left of him
    constexpr float large = 38, small = 6;                    // degrees from its middle to its rim ...
    constexpr float under = 46, horizon = 6;                  // ... which is so far below the eye
    constexpr float far = 600;                                // metres: behind all that flies by
    const Ref<Camera> camera = Camera::main();
    if (!camera) return;
    const vec3 eye = camera->object().position();
    get<ModelRenderer>()->setEnabled(eye.y > comes);
    const float high = clamp01(std::log(std::max(eye.y / whole, 1.f)) / std::log(highest / whole));
    const float size = lerp(large, small, high);
    const float down = size + lerp(under, horizon, glm::smoothstep(comes, whole, eye.y));
    object().setPosition(eye + fromEuler(down, heading - aside * high, 0) * axisForward * far);
    object().setLocalScale(vec3(std::sin(glm::radians(size)) * far));
}
