#include "game/hub/walking/Leaning.h"

#include "engine/base/Clock.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/render/world/Camera.h"

DESCRIBE(Leaning) { FIELDS(_slopes) }

void Leaning::onCreate() {
    if (_slopes > 0) feet = object().parent()->get<CapsuleMover>();
    home = object().localPosition();
}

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
    if (feet) StandOnSlope(dt);
}

// The round underside touches it beside the soles: there it puts them. To the side alone, or a hat would hide the face.
void Leaning::StandOnSlope(float dt) {
    constexpr float time = 0.1f, most = 0.2f; // seconds; how far his head may be aside, in parts of his height
    const Ref<Camera> camera = Camera::main();
    const vec3 wanted = feet->grounded() ? feet->groundNormal() : axisUp;
    slope = normalized(mix(slope, wanted, 1 - std::exp(-dt / time)));
    const vec3 side = camera ? camera->object().rotation() * axisRight : vec3(0);
    const vec3 tilt = side * glm::dot(side, slope) * _slopes;
    const vec3 upright = normalized(axisUp + tilt * (most / std::max(glm::length(tilt), most)));
    const Ref<SceneObject> parent = object().parent();
    // Half as low as the ground in his middle: else the upper foot would sink in, or the lower one hang in the air.
    const float toSoles = lerp(1.f, 1 / glm::dot(slope, upright), 0.5f);
    object().setPosition(parent->toWorld(home) + (axisUp - upright * toSoles) * feet->radius());
    object().setRotation(fromTo(axisUp, upright) * object().rotation());
}
