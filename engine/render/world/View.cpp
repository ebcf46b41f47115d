/*
 * Holds the maths between world, picture and clip space. heightAt() gives the scale for both
 * projections, so toScreen() and toWorld() undo each other. The matrix leaves out the eye's
 * position; Frustum works that into its planes, which therefore take world positions.
 */
#include "engine/render/world/View.h"

// Half the height that is seen a metre ahead. Each thing in a picture asks for it, and the angle stays for long.
static float slopeOf(float fieldOfView) {
    static thread_local float last = 0, slope = 0;
    // Only the last angle is kept, one per thread; the first values agree, as the tangent of 0 is
    // 0.
    if (fieldOfView != std::exchange(last, fieldOfView)) slope = std::tan(glm::radians(fieldOfView) / 2);
    return slope;
}

mat4 View::matrix() const {
    mat4 projection(0);
    float depth = far - near;
    if (orthographicSize > 0) {
        projection[0][0] = 1 / (orthographicSize * aspect());
        projection[1][1] = 1 / orthographicSize;
        projection[2][2] = 2 / depth;
        projection[3][2] = -(far + near) / depth;
        projection[3][3] = 1;
    } else {
        float zoom = 1 / slopeOf(fieldOfView);
        projection[0][0] = zoom / aspect();
        projection[1][1] = zoom;
        projection[2][2] = (far + near) / depth;
        // Puts the distance ahead into w; after the division by it, z runs from -1 at `near` to 1
        // at `far`.
        projection[2][3] = 1;
        projection[3][2] = -2 * far * near / depth;
    }
    return projection * glm::mat4_cast(glm::conjugate(rotation));
}

float View::heightAt(float distance) const {
    if (orthographicSize > 0) return orthographicSize * 2;
    return 2 * distance * slopeOf(fieldOfView);
}

vec3 View::toScreen(vec3 point) const {
    vec3 seen = glm::conjugate(rotation) * (point - position);
    float height = heightAt(seen.z);
    // In perspective, nothing can be divided by the height level with the eye, so the middle
    // stands in.
    if (height == 0) return {pixels * 0.5f, seen.z};
    return {pixels * 0.5f + vec2(seen) / height * pixels.y, seen.z};
}

vec3 View::toWorld(vec3 screen) const {
    // Both axes divide by the picture's height, as pixels are square: with 1080 pixels for 10
    // metres, 270 right of the middle is 2.5 metres.
    vec2 side = (vec2(screen) - pixels * 0.5f) / pixels.y * heightAt(screen.z);
    return position + rotation * vec3(side, screen.z);
}

Ray View::ray(vec2 screen) const {
    vec3 start = toWorld(vec3(screen, near));
    if (orthographicSize > 0) return {start, rotation * axisForward};
    return {start, normalized(start - position)};
}

float View::pixelsOf(float size, vec3 place) const {
    float distance = std::max(glm::length(place - position), near);
    return size / heightAt(distance) * pixels.y;
}

Frustum::Frustum(const View& view) {
    mat4 rows = glm::transpose(view.matrix());
    for (int i = 0; i < 6; i++) {
        // Pairs of planes for x, y and z: i = 0 keeps w + x >= 0, i = 5 keeps w - z >= 0.
        vec4 plane = rows[3] + rows[i / 2] * (i % 2 ? -1.0f : 1.0f);
        // With a normal of length 1, distances come out in metres and compare with a radius.
        plane /= glm::length(vec3(plane));
        plane.w -= glm::dot(vec3(plane), view.position);
        planes[i] = plane;
    }
}

bool Frustum::sees(vec3 center, float radius) const {
    for (const vec4& plane : planes)
        if (glm::dot(vec3(plane), center) + plane.w < -radius) return false;
    return true;
}

bool Frustum::sees(const Bounds& bounds) const {
    if (bounds.empty()) return false;
    vec3 center = bounds.center(), half = bounds.size() * 0.5f;
    // The box's reach along the normal: half sizes (1, 2, 3) against (0.6, 0.8, 0) give 2.2. Near
    // a corner of the frustum a box outside may still pass.
    for (const vec4& plane : planes)
        if (glm::dot(vec3(plane), center) + plane.w < -glm::dot(glm::abs(vec3(plane)), half)) return false;
    return true;
}
