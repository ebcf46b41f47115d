/*
 * Checks, when the motor jumps or leaves the ground, whether a moving climber has a deep drop
 * ahead, and reports his direction if so.
 */
#include "game/tower/climber/GreatLeap.h"

#include "engine/physics/Physics.h"
#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(GreatLeap) {}

void GreatLeap::onFirstFrame() {
    motor = get<Movement::CharacterMotor>();
    motor->OnLeftGround.add(this, &Self::Leap);
    motor->OnJump.add(this, &Self::Leap);
}

void GreatLeap::Leap() {
    constexpr float deep = 8, near = 1.5f, overRail = 1.2f; // metres
    const vec3 here = object().position(), from = here + axisUp * overRail, way = object().forward();
    if (here.y < deep || !motor->IsMoving() || motor->IsFastFalling()) return; // who rests jumps on the spot
    const bool isFree = !Physics::castRay(from, way, near, Physics::everything, &object());
    // This ray starts 1.2 metres above him, so ground down to 6.8 metres below him prevents the
    // leap.
    if (!isFree || Physics::castRay(from + way * near, -axisUp, deep)) return;
    OnLeap(way);
}

} // namespace RiridAzaDuvu::Character
