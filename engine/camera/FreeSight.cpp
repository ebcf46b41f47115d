#include "engine/camera/FreeSight.h"

#include "engine/physics/Physics.h"

static constexpr float steepest = 81; // degrees; from straight above nobody knows where he looks
static constexpr float fastest = 16;  // metres a second round the hero and towards him
static constexpr float enough = 0.6f; // of the wished way; more room doesn't make a heading better
static constexpr float tight = 4;     // metres; from nearer by the hero fills the picture

static float slopeOf(vec3 way) { return glm::degrees(std::asin(std::clamp(way.y / glm::length(way), -1.f, 1.f))); }

// Turns a way out of a point by degrees to the side and upward.
static vec3 turned(vec3 way, vec2 by) {
    const float length = glm::length(way), slope = slopeOf(way);
    const float up = glm::radians(std::max(std::min(slope + by.y, steepest), slope));
    const float side = glm::radians(yawOf(way) + by.x);
    return vec3(std::sin(side) * std::cos(up), std::sin(up), std::cos(side) * std::cos(up)) * length;
}

// The part of the way to a goal that is gone after `dt`, when the rest shrinks to a third each `time` seconds.
static float part(float dt, float time) { return 1 - std::exp(-dt / time); }

vec2 FreeSight::heading(int i) {
    static constexpr float aside[sides] = {0, -32, 32, -64, 64, -95, 95, -135, 135, 180};
    return {aside[i % sides], float(i / sides) * 14.5f};
}

float FreeSight::free(vec3 aim, vec3 wish, vec2 turn) const {
    const vec3 way = turned(wish, turn);
    const float length = glm::length(way);
    const CastHit wall = Physics::castSphere(aim, size, way / length, length, walls, ignored);
    return wall ? wall.distance / length : 1;
}

void FreeSight::judge(int i, vec3 aim, vec3 wish) {
    // From high above little is seen of a hero.
    const float steep = std::max(slopeOf(turned(wish, heading(i))) - std::max(slopeOf(wish), 50.f), 0.f);
    const float room = free(aim, wish, heading(i)), near = std::max(tight - room * glm::length(wish), 0.f);
    points[i] = std::min(room, enough) - 0.12f * near - 0.0022f * glm::length(heading(i)) - 0.015f * steep;
}

// Who falls into a hole has its rim before him at once: the eye begins to come nearer while it still sees him.
vec3 FreeSight::soon(vec3 aim, float dt) {
    const vec3 way = share > 0 && dt > 0 ? (aim - before) / dt * 0.15f : vec3(0);
    before = aim;
    const float length = glm::length(way);
    if (length < 0.3f) return aim;
    const CastHit wall = Physics::castSphere(aim, size, way, length, walls, ignored);
    return aim + way * (wall ? wall.distance / length : 1);
}

vec3 FreeSight::find(vec3 aim, vec3 wish, float dt) {
    const float length = glm::length(wish);
    if (length < 1e-3f) return aim + wish;
    const bool first = share == 0;
    const int others = int(points.size()) - 1;
    judge(0, aim, wish);
    if (chosen != 0) judge(chosen, aim, wish);
    for (int looks = first ? others : 7; looks > 0; looks--) {
        judge(next, aim, wish);
        next = next % others + 1;
    }
    const int best = int(std::ranges::max_element(points) - points.begin());
    if (first || best == 0 || points[best] > points[chosen] + 0.12f) chosen = best;

    const vec2 goal = heading(chosen);
    const float slope = slopeOf(turned(wish, turn));
    vec2 rest = goal - turn;
    // To his other side the eye goes over the hero's head, where there is most room.
    if (std::abs(rest.x) > 70) rest.y = steepest - slope;
    const vec2 step = rest * part(dt, glm::length(goal) > glm::length(turn) ? 0.12f : 0.45f);
    const float most = first ? 0 : glm::degrees(fastest * dt / (length * share));
    const float way = glm::length(step * vec2(std::cos(glm::radians(slope)), 1));
    turn += first ? goal - turn : step * std::min(most / std::max(way, 1e-6f), 1.f);

    // Looks to both sides tell of a wall before it comes between. On its way to another heading the eye may pass
    // through a wall, which is invisible from inside: that is better than to hurry into the hero's neck first.
    const float beside = std::min(free(aim, wish, goal - vec2(10, 0)), free(aim, wish, goal + vec2(10, 0)));
    const float there = std::min(free(aim, wish, goal), 0.4f + 0.6f * beside);
    const float here = std::min({free(aim, wish, turn), free(soon(aim, dt), wish, turn), there});
    const float room = std::max((here + there) / 2, std::min(nearest / length, 1.f));
    if (first)
        share = room;
    else if (room < share)
        share = std::max(share + (room - share) * part(dt, 0.07f), share - fastest * dt / length);
    else
        share = std::min(share + (room - share) * part(dt, 0.5f), share + 3.5f * dt / length);
    return aim + turned(wish, turn) * share;
}
