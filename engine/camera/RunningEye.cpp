#include "engine/camera/RunningEye.h"

#include "engine/base/Clock.h"
#include "engine/navigation/WayOnFoot.h"

bool RunningEye::goesOn(vec2 stick) {
    constexpr float straight = 3; // times as far ahead as aside
    return stick.y > straight * std::abs(stick.x);
}

void RunningEye::lead(vec2 stick, vec3 goal, float within) {
    if (goesOn(stick)) led = {goal, within};
}

void RunningEye::keepView() { keptAt = gameClock.time; }

// He cuts the corners of his way, or would run past them, but not one that holds him up.
vec3 RunningEye::next(vec3 place, vec3 goal, WayOnFoot& way) const {
    return way.next(place, goal, run.vain > 0.2f ? 0.3f : 1); // seconds; metres
}

float RunningEye::turn(vec3 place, vec3 ahead, WayOnFoot& way, float dt) {
    constexpr double own = 3;                  // seconds
    constexpr float another = 1;               // metres: so far away it is another goal
    constexpr float slow = 3, patience = 0.4f; // metres a second, seconds
    constexpr float calm = 0.5f, most = 50;    // seconds that it lags behind; degrees in them
    const std::optional<Goal> to = std::exchange(led, {});
    if (!to || gameClock.time < keptAt + own) {
        stop();
        return 0;
    }
    if (glm::distance(std::exchange(ledTo, to->place), to->place) > another) stop();
    const vec3 went = place - std::exchange(run.last, place), toNext = next(place, to->place, way) - place;
    const float off = shortestAngle(yawOf(ahead), yawOf(toNext));
    const float headway =
        glm::dot(went, toNext) < 0 ? glm::dot(went, ahead) : glm::length(went); // or he slides in vain
    run.vain = headway < slow * dt ? run.vain + dt : 0;
    run.follows = run.follows || std::abs(off) < to->within || run.vain > patience;
    return damp(0, run.follows ? std::clamp(off, -most, most) : 0, run.speed, calm, dt);
}
