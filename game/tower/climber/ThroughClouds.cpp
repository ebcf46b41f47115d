#include "game/tower/climber/ThroughClouds.h"

#include "engine/base/Clock.h"
#include "engine/render/world/SceneLook.h"
#include "game/core/impact/Impact.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ThroughClouds) { NEEDED(_figure) }

void ThroughClouds::onFirstFrame() { Impact::expect("through_clouds"); }

void ThroughClouds::onFrame() {
    constexpr float top = 14, foot = -3, fast = 12; // metres, for clouds of size 1; metres a second
    const Look& look = SceneLook::now();
    const float before = std::exchange(height, object().position().y);
    const bool isSame = std::exchange(sea, look.cloudHeight) == look.cloudHeight;
    if (!isSame || look.clouds <= 0 || std::abs(height - before) < fast * gameClock.deltaTime) return;
    for (const float rim : {top, foot}) {
        const float at = look.cloudHeight + rim * look.cloudSize;
        if ((before > at) != (height > at))
            Impact::play("through_clouds", _figure->position() + axisUp,
                         {.tint = look.cloudTop, .figure = _figure, .rides = true});
    }
}

} // namespace RiridAzaDuvu::Character
