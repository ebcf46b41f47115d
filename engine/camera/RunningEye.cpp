#include "engine/camera/RunningEye.h"

float RunningEye::turn(vec3 place, float toGoal, float toWay, float dt) {
    constexpr float small = 25, there = 10;    // degrees to each side
    constexpr float step = 2, patience = 0.7f; // metres, seconds
    constexpr float calm = 0.5f, most = 50;    // seconds that it lags behind; degrees in them
    if (glm::distance(place, from) > step) from = place, vain = 0;
    vain += dt;
    isStuck = std::abs(toWay) > there && (isStuck || (vain > patience && std::abs(toWay) > small));
    const float ahead = std::abs(toGoal) < small ? toGoal : 0;
    return damp(0, isStuck ? std::clamp(toWay, -most, most) : ahead, speed, calm, dt);
}
