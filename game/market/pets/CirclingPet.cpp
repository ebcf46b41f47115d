#include "game/market/pets/CirclingPet.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/market/pets/PetPlaces.h"

DESCRIBE(CirclingPet) { FIELDS(_orbitOffset, _orbitHeightOffset, _orbitRadius, _orbitSpeed) }

// Big ones keep further off, or they would hide their player.
float CirclingPet::room() const { return std::max(1.f, (1 + object().localScale().x) / 2); }

vec3 CirclingPet::middle(const SceneObject& place) const {
    const Ref<Camera> eye = IsBeside(place) ? Camera::main() : nullptr;
    if (!eye) return Owner()->Middle() + place.forward() * _orbitOffset + axisUp * (_orbitHeightOffset * room());
    constexpr float between = 1.3f; // metres, clear of his wings
    const vec3 left = eye->object().right() * -(_orbitRadius * room() + between);
    return Owner()->object().position() + left + axisUp * _orbitHeightOffset;
}
// Nobody stands in a plinth or behind a stall: he stops before it, as the eye sees it.
static vec3 beforeThings(vec3 goal) {
    constexpr float room = 0.95f, way = 2.5f; // metres
    const Ref<Camera> eye = Camera::main();
    if (!eye) return goal;
    const vec3 nearer = normalized((eye->view().position - goal) * vec3(1, 0, 1));
    const vec3 from = goal + nearer * way + axisUp * (room + 0.1f);
    const CastHit thing = Physics::castSphere(from, room, -nearer, way, Layers::mask({"Default"}));
    return thing && thing.distance > 0 ? goal + nearer * (way - thing.distance) : goal;
}
// Behind who stands at a roof's rim is nothing but air: then he stands ahead.
static vec3 onGround(vec3 goal, vec3 player) {
    auto isGround = [](vec3 place) {
        constexpr float step = 1; // metres
        return bool(Physics::castRay(place + axisUp * step, -axisUp, 2 * step, Layers::mask({"Ground"})));
    };
    return isGround(player) && !isGround(goal) ? goal + (player - goal) * vec3(2, 0, 2) : goal;
}
vec3 CirclingPet::Goal(const SceneObject& place) {
    const vec3 goal = Wish(place);
    return Owner()->IsPlayer() ? goal + outOfPlayersRoom(goal, false) : goal; // nor do they ever hide him
}
vec3 CirclingPet::Wish(const SceneObject& place) {
    const float height = place.position().y;
    const float rise = height - std::exchange(_lastTargetHeight, height);
    _circles = IsHigh(place);
    if (!_circles) {
        const vec3 goal = PetFollower::Goal(place);
        return Owner()->IsPlayer() ? beforeThings(onGround(goal, Owner()->object().position())) : goal;
    }
    _middle = middle(place);
    if (rise > 0.001f) _orbitAngle += gameClock.deltaTime * _orbitSpeed * 360;
    Carry(axisUp * rise);                                                 // nobody climbs or falls away from it
    const float between = 360.f / float(std::max(Owner()->MaxPets(), 1)); // degrees
    const float angle = glm::radians(_orbitAngle + between * float(Number()));
    return _middle + vec3(std::cos(angle), 0, std::sin(angle)) * (_orbitRadius * room());
}
vec3 CirclingPet::Direction(const SceneObject& place) const {
    return _circles ? _middle - object().position() : place.forward();
}
