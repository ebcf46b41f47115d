/*
 * Watches from frame to frame whether the climber's height passes the upper or lower rim of the
 * clouds, and plays a burst at the figure if he does so fast, or climbs out at the top.
 */
#include "game/tower/climber/ThroughClouds.h"

#include "engine/base/Clock.h"
#include "engine/render/world/SceneLook.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/worlds/MRV_Static.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ThroughClouds) { NEEDED(_figure) }

void ThroughClouds::onFirstFrame() {
    for (const char* kit : {"through_clouds", "above_clouds"}) Impact::expect(kit);
}

void ThroughClouds::onFrame() {
    constexpr float top = 14, foot = -3, fast = 12; // metres, for clouds of size 1; metres a second
    const Look& look = SceneLook::now();
    // Both exchanges come before the return, so the stored heights stay up to date even without
    // clouds; a frame in which the sea has moved is left out.
    const float before = std::exchange(height, object().position().y);
    const bool isSame = std::exchange(sea, look.cloudHeight) == look.cloudHeight;
    if (!isSame || look.clouds <= 0) return;
    for (const float rim : {top, foot}) {
        // Clouds at 100 metres with size 2 have their rims at 128 and 94.
        const float at = look.cloudHeight + rim * look.cloudSize;
        if ((before > at) == (height > at)) continue;
        // Asked before the speed, so a slow climber is greeted too; if refused, a fast one still
        // gets the plain burst.
        if (rim == top && height > before && ComesOut()) continue;
        if (std::abs(height - before) >= fast * gameClock.deltaTime) Burst("through_clouds");
    }
}

bool ThroughClouds::ComesOut() {
    constexpr double pause = 8; // seconds, for who climbs fast
    if (gameClock.time - cameOut < pause || !get<Movement::ClimbController>()->IsActivelyClimbing()) return false;
    cameOut = gameClock.time;
    Burst("above_clouds");
    MRV_Static::OnGreatHeight();
    return true;
}

void ThroughClouds::Burst(const char* kit) {
    Impact::play(kit, _figure->position() + axisUp,
                 {.tint = SceneLook::now().cloudTop, .figure = _figure, .rides = true});
}

} // namespace RiridAzaDuvu::Character
