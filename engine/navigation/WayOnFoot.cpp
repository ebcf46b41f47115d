/*
 * Keeps the turns towards a goal for a quarter of a second, and goes along them to find a point so
 * many metres ahead.
 */
#include "engine/navigation/WayOnFoot.h"

#include "engine/base/Clock.h"
#include "engine/navigation/WalkGround.h"

const std::vector<vec3>& WayOnFoot::turns(vec3 from, vec3 to) {
    constexpr double often = 0.25; // seconds
    constexpr float another = 1;   // metres
    // A goal that moved a metre is looked for at once; a changed start waits.
    if (gameClock.time < lookedAt + often && glm::distance(end, to) < another) return corners;
    lookedAt = gameClock.time;
    end = to;
    return corners = WalkGround::turns(from, to, false);
}

vec3 WayOnFoot::next(vec3 from, vec3 to, float metres) {
    for (const vec3 turn : turns(from, to)) {
        // Height doesn't count, so slopes don't shorten the lead.
        const float length = glm::length((turn - from) * vec3(1, 0, 1));
        if (length > metres) return lerp(from, turn, metres / length);
        metres -= length;
        from = turn;
    }
    return to;
}
