#include "game/hub/walking/PlayersRoom.h"

#include "engine/render/world/Camera.h"

vec3 outOfPlayersRoom(vec3 place, bool inAir) {
    const float room = inAir ? 4 : 0.9f; // metres
    const Ref<Camera> eye = Camera::main();
    const View view = eye ? eye->view() : View();
    if (view.hero.half == vec3(0)) return vec3(0);
    const vec3 flat(1, 0, 1), toEye = view.position - view.hero.middle;
    const vec3 off = place + axisUp * glm::length(view.hero.half) - view.hero.middle;
    const float part = clamp01(dot(off, toEye * flat) / std::max(dot(toEye * flat, toEye), 0.01f));
    const vec3 aside = off - toEye * part;
    const float far = glm::length(aside * flat);
    if (far > room || std::abs(aside.y) > 2 * room) return vec3(0);
    const vec3 way = far > 0.01f ? aside * flat / far : normalized(cross(axisUp, toEye));
    return way * (1 - far / room);
}
