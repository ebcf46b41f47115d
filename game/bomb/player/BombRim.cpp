/*
 * Catches bodies as they leave the trigger box and turns their outward speed back at half
 * strength, leaving height alone.
 */
#include "game/bomb/player/BombRim.h"

#include "engine/physics/RigidBody.h"

namespace BombMode::Bomb {

DESCRIBE(BombRim) {}

void BombRim::onTriggerExit(Ref<Collider> other) {
    Ref<RigidBody> bomb = other ? other->body() : nullptr;
    if (!bomb || bomb->isKinematic()) return;
    const vec3 place = bomb->object().position();
    const Bounds field = get<BoxCollider>()->bounds();
    vec3 velocity = bomb->velocity();
    constexpr float bounce = 0.5f; // share of the speed that is left
    for (int axis : {0, 2}) {
        // Past the maximum, 6 becomes -3; through the absolute value, -6 also becomes -3, so one
        // already returning isn't sent out.
        if (place[axis] > field.max[axis]) velocity[axis] = -std::abs(velocity[axis]) * bounce;
        if (place[axis] < field.min[axis]) velocity[axis] = std::abs(velocity[axis]) * bounce;
    }
    bomb->setVelocity(velocity);
}

} // namespace BombMode::Bomb
