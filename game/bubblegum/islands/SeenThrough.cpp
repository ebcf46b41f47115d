/*
 * Flattens the sweet in each frame in which the main camera is within its box or its round column,
 * and gives it back its full size once, in the frame in which the camera has left both.
 */
#include "game/bubblegum/islands/SeenThrough.h"

#include "engine/render/world/Camera.h"

namespace Game::Pelodrin::Island {

DESCRIBE(SeenThrough) {
    NEEDED(sweet, low, high)
    FIELDS(radius)
}

void SeenThrough::onAfterFrame() {
    const Ref<Camera> eye = Camera::main();
    if (!eye) return;
    const vec3 place = object().toLocal(eye->object().position());
    const bool isBetween = glm::all(glm::greaterThan(place, low)) && glm::all(glm::lessThan(place, high));
    const bool isNear = place.y > low.y && place.y < high.y && glm::length(vec2(place.x, place.z)) < radius;
    const bool isWithin = isBetween || isNear;
    constexpr float thin = 0.03f, narrow = 0.5f, last = -7; // its rim gives way as well, in the last metres
    // With the eye at -3.5, `wide` is halfway between 0.5 and 1, so 0.75. Halfway down to low.y,
    // `under` is 0.5, and its cube makes the height 0.125.
    const float under = place.y / low.y, wide = lerp(narrow, 1, clamp01(place.y / last));
    if (isWithin) sweet->setLocalScale({wide, isNear ? thin : std::max(under * under * under, thin), wide});
    if (std::exchange(_isWithin, isWithin) && !isWithin) sweet->setLocalScale(vec3(1));
}

} // namespace Game::Pelodrin::Island
