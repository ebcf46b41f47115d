/*
 * Moves its object towards the target plus an offset after each frame, with _velocity carried from
 * one frame to the next.
 */
#include "game/toolkit/extensions/TargetFollower.h"

#include "engine/base/Clock.h"

namespace Jorrin::JorrinFramework {

DESCRIBE(TargetFollower) {
    NEEDED(target)
    FIELDS(followX, followY, followZ, offsetX, offsetY, offsetZ, smoothTime)
}

void TargetFollower::onAfterFrame() {
    if (!target) return;
    vec3 here = object().position(), wanted = target->position() + vec3(offsetX, offsetY, offsetZ);
    // An axis that is not followed aims at its own present place.
    wanted = {followX ? wanted.x : here.x, followY ? wanted.y : here.y, followZ ? wanted.z : here.z};
    object().setPosition(damp(here, wanted, _velocity, smoothTime, gameClock.deltaTime));
}

} // namespace Jorrin::JorrinFramework
