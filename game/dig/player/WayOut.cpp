/*
 * Keeps a trail of places, each at least a metre from the one noted before it, and finds the
 * oldest within nine metres that a ray reaches unhindered.
 */
#include "game/dig/player/WayOut.h"

#include "engine/physics/Physics.h"

namespace DiggerMode::Character::Movement {

void WayOut::Note(vec3 place) {
    constexpr float step = 1; // metres
    constexpr size_t most = 600;
    if (!_places.empty() && glm::distance(place, _places.back()) < step) return;
    if (_places.size() == most) _places.erase(_places.begin());
    _places.push_back(place);
}

std::optional<vec3> WayOut::For(SceneObject& who, LayerMask ground) const {
    constexpr float farthest = 9, reached = 1; // metres
    const vec3 here = who.position();
    for (vec3 place : _places) {
        const float far = glm::distance(here, place);
        // Skipping places nearer than a metre also keeps the division by far from meeting zero.
        if (far < reached || far > farthest) continue;
        if (!Physics::castRay(here, (place - here) / far, far, ground, &who)) return place;
    }
    return std::nullopt;
}

} // namespace DiggerMode::Character::Movement
