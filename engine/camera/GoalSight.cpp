/*
 * Tests the goal's place in the picture first and casts a ray only when that passes.
 */
#include "engine/camera/GoalSight.h"

#include "engine/physics/Physics.h"
#include "engine/render/world/View.h"

bool showsGoal(const View& view, float aside) {
    if (!view.hero.goal) return true;
    const vec3 place = view.toScreen(*view.hero.goal) / vec3(view.pixels, 1);
    if (place.z < 0 || std::abs(place.x - 0.5f) > aside || place.y < 0 || place.y > 1) return false;
    constexpr float about = 2.5f; // metres: what it stands at doesn't hide it
    const vec3 way = *view.hero.goal + axisUp * view.hero.half.y - view.position;
    const float length = glm::length(way) - about;
    // Nearer than 2.5 m the length is negative and the goal counts as seen without a ray.
    return length < 0 || !Physics::castRay(view.position, normalized(way), length, Layers::mask({"Terrain", "Ground"}));
}
