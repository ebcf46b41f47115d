// Somebody's way on foot to where he is led, looked for anew a few times a second.
#pragma once
#include "engine/base/Maths.h"

class WayOnFoot {
public:
    // Where it turns, or nowhere on a straight one.
    const std::vector<vec3>& turns(vec3 from, vec3 to);
    // Where he is so many metres on, or its end, if it doesn't turn any more until then.
    vec3 next(vec3 from, vec3 to, float metres);

private:
    std::vector<vec3> corners;
    vec3 end{INFINITY};
    double lookedAt = -INFINITY; // on the game's clock
};
