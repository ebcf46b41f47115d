/*
 * Inverts and builds flat transforms, and finds the upright box round a moved one.
 */
#include "engine/base/Plane.h"

Affine Affine::inverse() const {
    float size = area();
    if (std::abs(size) < 1e-12f) return {vec2(0), vec2(0), vec2(0)};
    Affine result{vec2(y.y, -x.y) / size, vec2(-y.x, x.x) / size, vec2(0)};
    // The result's origin is still zero here, so point() applies only the inverted axes; the
    // negated outcome makes the old origin map to 0.
    result.origin = -result.point(origin);
    return result;
}

Affine Affine::turned(vec2 origin, float degrees, vec2 scale) {
    float angle = glm::radians(degrees), c = std::cos(angle), s = std::sin(angle);
    return {vec2(c, s) * scale.x, vec2(-s, c) * scale.y, origin};
}

Box boundsOf(const Affine& pose, const Box& box) {
    vec2 half = box.size() * 0.5f, middle = pose.point(box.center());
    vec2 reach = glm::abs(pose.x) * half.x + glm::abs(pose.y) * half.y;
    return {middle - reach, middle + reach};
}
