#include "game/hub/walking/ComesBack.h"

#include "engine/base/Clock.h"
#include "engine/camera/OrbitRig.h"
#include "engine/physics/Physics.h"
#include "game/core/impact/Impact.h"

DESCRIBE(ComesBack) { FIELDS(_onBack) }

bool ComesBack::IsOverGround() const {
    // From his waist, and beside the lines of a terrain's grid: along them a ray may slip through.
    constexpr vec3 waist(0.12f, 1, 0.07f);
    constexpr float deep = 50'000; // metres
    return bool(Physics::castRay(object().position() + waist, -axisUp, deep, Physics::everything, &object()));
}

// Twice in a row: the ground may only be on its way, as between two spaces.
void ComesBack::onFrame() {
    constexpr float pause = 0.5f; // seconds
    if (gameClock.time < _nextLook) return;
    _nextLook = gameClock.time + pause;
    const bool isLost = !IsOverGround();
    if (std::exchange(_wasLost, isLost) && isLost) Return();
}

void ComesBack::Return() {
    _wasLost = false;
    const vec3 fallen = object().position();
    object().setPosition(_start);
    _onBack();
    if (object().tag() != "Player") return;
    if (const Ref<OrbitRig> rig = OrbitRig::main()) rig->targetMoved(object().position() - fallen);
    Impact::play("back_home", object().position());
}
