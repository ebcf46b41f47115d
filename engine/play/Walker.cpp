/*
 * Steers the hero along the ground: push measures how far is left, looks up the next turn of the
 * way five times a second at most, and turns its direction into a stick as the camera sees it.
 */
#include "engine/play/Walker.h"

#include "engine/base/Format.h"
#include "engine/navigation/WalkGround.h"
#include "engine/render/world/Camera.h"

static vec2 flat(vec3 way) { return {way.x, way.z}; }

std::optional<vec3> Walker::ledTo() {
    const Ref<Camera> eye = Camera::main();
    return eye ? eye->view().hero.goal : std::nullopt;
}

std::optional<vec2> Walker::push(vec3 place, double seconds) {
    constexpr float near = 0.5f, beforeIt = 2.2f, step = 0.5f; // metres: a counter or its window may hold him up
    constexpr double lookPause = 0.2;
    const Ref<Camera> eye = Camera::main();
    if (!eye) return {};
    const View view = eye->view();
    at = view.hero.middle - vec3(0, view.hero.half.y, 0);
    left = glm::length(flat(place - at));
    // Within 2.2 m, half a second without progress counts as arrived.
    if (left < near || (left < beforeIt && stands > 0.5)) return {};
    // Progress means more than 0.5 m from where he last rested, so trembling on the spot doesn't
    // reset the time.
    stands = glm::distance(at, restedAt) > step ? 0 : stands + seconds;
    if (stands == 0) restedAt = at;
    if ((sinceLook += seconds) > lookPause) {
        next = WalkGround::next(WalkGround::turns(at, place), at, place);
        sinceLook = 0;
    }

    // The tiny addition keeps normalize from dividing by zero when the eye looks straight down.
    const vec2 way = flat(next - at), ahead = glm::normalize(flat(view.rotation * vec3(0, 0, 1)) + vec2(0, 1e-6f));
    // A stick at rest, not none: he hasn't arrived yet.
    if (way == vec2(0)) return vec2(0);
    const vec2 right(ahead.y, -ahead.x);
    return vec2(glm::dot(way, right), glm::dot(way, ahead)) / glm::length(way);
}

std::string Walker::where() const { return format("{} m are left from {} {} {}", left, at.x, at.y, at.z); }
