/*
 * Compares places each frame; after one move back it removes itself, so later moves stand.
 */
#include "tests/sample/StartsHere.h"

#include "engine/physics/KinematicMotor.h"

DESCRIBE(StartsHere) {}

void StartsHere::onFrame() {
    constexpr float elsewhere = 3; // metres
    if (glm::distance(object().position(), _place) < elsewhere) return;
    get<KinematicMotor>()->setPosition(_place, false);
    World::destroy(this);
}
