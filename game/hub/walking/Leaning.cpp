#include "game/hub/walking/Leaning.h"

#include "engine/base/Clock.h"

DESCRIBE(Leaning) {}

void Leaning::onEnable() {
    place = object().parent()->position();
    velocity = vec3(0);
}

void Leaning::onAfterFrame() {
    const float dt = gameClock.deltaTime;
    if (dt <= 0) return;
    constexpr float push = 40, jump = 20; // metres a second, each second; beyond the other it was put elsewhere
    const vec3 here = object().parent()->position(), before = velocity;
    const vec3 went = (here - std::exchange(place, here)) / dt * vec3(1, 0, 1);
    if (glm::length(went) < jump) velocity = moveTowards(velocity, went, push * dt);
    const float ahead = glm::dot(velocity - before, object().parent()->forward()) / dt;
    const float wanted = ahead > 3 ? 12.f : ahead < -3 ? -14.f : 0.f;
    lean += (wanted - lean) * (1 - std::exp(-dt / 0.05f));
    object().setLocalRotation(angleAxis(aside, axisUp) * angleAxis(lean, axisRight));
}
