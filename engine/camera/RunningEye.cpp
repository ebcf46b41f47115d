#include "engine/camera/RunningEye.h"

float RunningEye::turn(vec3 place, vec3 ahead, vec3 next, float within, float dt) {
    constexpr float slow = 3, patience = 0.4f; // metres a second, seconds
    constexpr float calm = 0.5f, most = 50;    // seconds that it lags behind; degrees in them
    const vec3 went = place - std::exchange(last, place), way = next - place;
    const float off = shortestAngle(yawOf(ahead), yawOf(way));
    const float headway = glm::dot(went, way) < 0 ? glm::dot(went, ahead) : glm::length(went); // or he slides in vain
    vain = headway < slow * dt ? vain + dt : 0;
    follows = follows || std::abs(off) < within || vain > patience;
    return damp(0, follows ? std::clamp(off, -most, most) : 0, speed, calm, dt);
}
