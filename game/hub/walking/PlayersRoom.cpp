/*
 * Works out how a walker is pushed off the line from the player to the camera, and out of the
 * picture's foreground. Both pushes flatten an offset and let outOfRoom turn it into a way that
 * fades towards the rim; their weighted sum steers strollers and the like. Without a hero of any
 * size in the view both are zero.
 */
#include "game/hub/walking/PlayersRoom.h"

#include "engine/render/world/Camera.h"

vec3 outOfRoom(vec3 off, float room, vec3 anyWay) {
    const float far = glm::length(off);
    // In a room of 0.9, someone 0.3 off gets a push 0.67 long. Right in the middle a division by
    // `far` would fail.
    return far < room ? (far > 0.01f ? off / far : anyWay) * (1 - far / room) : vec3(0);
}

vec3 outOfPlayersRoom(vec3 place, bool inAir) {
    const float room = inAir ? 4 : 0.9f; // metres
    const Ref<Camera> eye = Camera::main();
    const View view = eye ? eye->view() : View();
    if (view.hero.half == vec3(0)) return vec3(0);
    const vec3 flat(1, 0, 1), toEye = view.position - view.hero.middle;
    const vec3 off = place + axisUp * glm::length(view.hero.half) - view.hero.middle;
    // The nearest point of the sight line as seen from above: 0 at the player, 1 at the eye. The
    // lower bound keeps an eye straight overhead from dividing by zero.
    const float part = clamp01(dot(off, toEye * flat) / std::max(dot(toEye * flat, toEye), 0.01f));
    const vec3 aside = off - toEye * part;
    if (std::abs(aside.y) > 2 * room) return vec3(0);
    return outOfRoom(aside * flat, room, normalized(cross(axisUp, toEye)));
}

vec3 outOfForeground(vec3 place) {
    constexpr float middle = 0.5f, room = 0.95f; // of the way from the eye to him: a circle on the ground
    const Ref<Camera> eye = Camera::main();
    const View view = eye ? eye->view() : View();
    if (view.hero.half == vec3(0)) return vec3(0);
    const vec3 flat(1, 0, 1), ahead = normalized(view.rotation * axisForward * flat);
    const float far = dot(view.hero.middle - view.position, ahead);
    const vec3 off = place - view.position - ahead * (far * middle);
    // A player behind the eye ends here too, for `far` is negative then.
    if (std::abs(off.y) > far) return vec3(0);
    return outOfRoom(off * flat, far * room, view.rotation * axisRight);
}

vec3 outOfPlayersSight(vec3 place, bool inAir) {
    return outOfPlayersRoom(place, inAir) * 2.f + outOfForeground(place) * 4.f;
}
