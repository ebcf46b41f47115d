#include "game/market/pets/CirclingPet.h"

#include "engine/base/Clock.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(CirclingPet) { FIELDS(_orbitOffset, _orbitHeightOffset, _orbitRadius, _orbitSpeed) }

vec3 CirclingPet::middle(const SceneObject& place) const {
    return place.position() + place.forward() * _orbitOffset + axisUp * _orbitHeightOffset;
}
vec3 CirclingPet::Goal(const SceneObject& place) {
    const float height = place.position().y;
    const bool rises = height > std::exchange(_lastTargetHeight, height) + 0.001f;
    if (!IsHigh(place)) return PetFollower::Goal(place);
    if (rises) _orbitAngle += gameClock.deltaTime * _orbitSpeed * 360;
    constexpr float between = 120; // degrees, for three that go along
    const float angle = glm::radians(_orbitAngle + between * float(Number()));
    return middle(place) + vec3(std::cos(angle), 0, std::sin(angle)) * _orbitRadius;
}
vec3 CirclingPet::Direction(const SceneObject& place) const {
    return IsHigh(place) ? middle(place) - object().position() : place.forward();
}
