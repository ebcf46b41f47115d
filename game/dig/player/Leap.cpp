/*
 * Computes a parabola between two places from the height of its top, for moving somebody along it
 * by parts from 0 to 1, and tests whether the way is free.
 */
#include "game/dig/player/Leap.h"

#include "engine/physics/Physics.h"

namespace DiggerMode::Character::Movement {

// Solved so that the top lies at rise: on level ground with rise 1, Start and Turn are both 4, and
// At(0.5) is (4 - 2) * 0.5 = 1 metre up. The max keeps the root real if the goal lies higher than
// rise.
float Leap::Start() const { return 2 * (rise + std::sqrt(rise * std::max(0.f, rise + from.y - to.y))); }
float Leap::Turn() const { return Start() + from.y - to.y; }

vec3 Leap::At(float part) const {
    vec3 place = lerp(from, to, part);
    place.y = from.y + (Start() - Turn() * part) * part;
    return place;
}
float Leap::Climb(float part) const { return (Start() - 2 * Turn() * part) / seconds; }

bool Leap::IsFree(SceneObject& who) const {
    constexpr int pieces = 10;
    constexpr float radius = 0.35f;
    const LayerMask walls = Layers::mask({"Ground", "Terrain"});
    const vec3 middle = axisUp * 0.3f; // of the body
    // Ten straight pieces stand in for the curve. Only the two layers above count, so a caller
    // checks for other things at the landing place himself.
    for (int i = 0; i < pieces; i++) {
        const vec3 here = At(float(i) / pieces), next = At(float(i + 1) / pieces);
        const float length = glm::distance(here, next);
        if (length > 0 && Physics::castSphere(here + middle, radius, (next - here) / length, length, walls, &who))
            return false;
    }
    return true;
}

} // namespace DiggerMode::Character::Movement
