#include "game/tower/climber/GreatLeap.h"

#include "engine/physics/Physics.h"
#include "engine/tween/TweenSteps.h"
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
    constexpr float turns = 0.3f;                           // seconds
    const vec3 here = object().position(), from = here + axisUp * overRail, way = object().forward();
    if (here.y < deep || !motor->IsMoving() || motor->IsFastFalling()) return; // who rests jumps on the spot
    const bool isFree = !Physics::castRay(from, way, near, Physics::everything, &object());
    if (!isFree || Physics::castRay(from + way * near, -axisUp, deep)) return;
    tween(rotateTo(&object(), {0, yawOf(way), 0}, turns));
    OnLeap(way);
}

} // namespace RiridAzaDuvu::Character
