/*
 * Casts a ray down from the player after each frame and lays this object where it meets the
 * ground. The height found there decides both whether the flight is over and how large the marker
 * is.
 */
#include "game/dig/player/body/LandingSpot.h"

#include "engine/physics/Physics.h"
#include "game/dig/player/DiggerCharacterMotor.h"

namespace DiggerMode::Character {

DESCRIBE(LandingSpot) {}

void LandingSpot::onCreate() { motor = object().getAbove<Movement::DiggerCharacterMotor>(); }

void LandingSpot::onAfterFrame() {
    constexpr float deepest = 400, soles = 0.5f; // metres below his own place
    constexpr float least = 0.8f, whole = 2.2f;  // metres in the air
    const Ref<SceneObject> player = &motor->object();
    const CastHit ground = motor->IsGrounded() ? CastHit()
                                               : Physics::castRay(player->position(), -axisUp, deepest,
                                                                  Layers::mask({"Ground", "Terrain"}), player);
    // A hit at 2 metres means a height of 1.5. On the ground, or with nothing hit, it is 0.
    height = ground ? std::max(0.f, ground.distance - soles) : 0;
    // Needs the new height: it keeps the marker after the jet stops, until the height is 0.
    flies = motor->IsFlying() || (flies && height > 0);
    // Nothing shows up to 0.8 metres; at 1.5 it has half its size, from 2.2 all of it.
    const float size = flies ? glm::smoothstep(least, whole, height) : 0;
    object().setLocalScale(vec3(size));
    // A size above 0 implies a hit, so point and normal are valid here.
    if (size > 0) object().setPose(ground.point, fromTo(axisUp, ground.normal));
}

} // namespace DiggerMode::Character
