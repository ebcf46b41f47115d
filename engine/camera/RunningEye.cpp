#include "engine/camera/RunningEye.h"

float RunningEye::turn(vec3 place, vec3 ahead, float toGoal, float toWay, float dt) {
    constexpr float small = 25, there = 10;    // degrees to each side
    constexpr float slow = 3, patience = 0.7f; // metres a second, seconds
    constexpr float calm = 0.5f, most = 50;    // seconds that it lags behind; degrees in them
    const vec3 went = place - std::exchange(last, place);
    const bool isAway = glm::dot(went, angleAxis(toWay, axisUp) * ahead) < 0; // then a slide along a wall is in vain
    const float headway = isAway ? glm::dot(went, ahead) : glm::length(went);
    vain = headway < slow * dt ? vain + dt : 0;
    isStuck = std::abs(toWay) > there && (isStuck || (vain > patience && std::abs(toWay) > small));
    const float before = std::abs(toGoal) < small ? toGoal : 0;
    return damp(0, isStuck ? std::clamp(toWay, -most, most) : before, speed, calm, dt);
}
