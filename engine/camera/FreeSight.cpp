#include "engine/camera/FreeSight.h"

namespace {
// Where the eye stands: metres from the hero's middle, and degrees.
constexpr float nearest = 1.2f;             // outside his head
constexpr float tight = 4, tightest = 2.7f; // from nearer by he fills the picture, and hides what lies ahead
constexpr float high = 50, steepest = 81;   // from high above little is seen of him, and not where he looks

// How good a heading is, in shares of the wished way that it leaves free.
constexpr float enough = 0.6f;                          // more room doesn't make it better
constexpr float tightCost = 0.12f, tightestCost = 0.4f; // of each metre that is missing
constexpr float turnCost = 0.0022f, steepCost = 0.015f; // of each degree
constexpr float better = 0.12f;                         // so much, or the eye stays where it is
constexpr int looksAtOnce = 4;                          // other headings in each frame

// How fast it moves: a third of the rest is left after so many seconds.
constexpr float comingNear = 0.07f, goingBack = 0.5f;
constexpr float turningAway = 0.12f, turningBack = 0.45f;
constexpr float fastest = 16, fastestBack = 3.5f; // metres a second, round the hero and towards him
constexpr float swiftest = 200;                   // degrees a second
constexpr float overHead = 70;                    // degrees; for a larger turn it goes over the hero's head

// What it knows of his way.
constexpr float slack = 0.1f;      // metres; so much nearer it still stands where it may
constexpr float foresight = 0.15f; // seconds that he is thought ahead
constexpr float step = 0.3f;       // metres; less is no way
constexpr float leap = 3;          // metres in a frame: he was carried elsewhere
constexpr float patience = 0.3f;   // seconds without a sight of him, before it goes through the walls

constexpr float tiny = 1e-3f; // no way at all
} // namespace

static float slopeOf(vec3 way) { return glm::degrees(std::asin(std::clamp(normalized(way).y, -1.f, 1.f))); }

// Turns a way out of a point by degrees to the side and upward, never to straight above it.
static vec3 turned(vec3 way, vec2 by) {
    const float length = glm::length(way), slope = slopeOf(way);
    const float up = glm::radians(std::min(slope + by.y, std::max(steepest, slope)));
    const float side = glm::radians(yawOf(way) + by.x);
    return vec3(std::sin(side) * std::cos(up), std::sin(up), std::cos(side) * std::cos(up)) * length;
}

// The part of the way to a goal that is gone after `dt`, when the rest shrinks to a third each `time` seconds.
static float part(float dt, float time) { return 1 - std::exp(-dt / time); }

vec2 FreeSight::heading(int i, vec3 wish) {
    static constexpr float aside[sides] = {0, -32, 32, -64, 64, -95, 95, -135, 135, 180};
    static constexpr float slopes[steps] = {0, 18, 39, 60, steepest};
    return {aside[i % sides], i < sides ? 0 : slopes[i / sides] - slopeOf(wish)};
}

CastHit FreeSight::meet(vec3 from, float radius, vec3 way, float length) {
    return casts.ball(from, radius, way, length, walls, ignored);
}

float FreeSight::free(vec3 aim, vec3 wish, vec2 turn, float most) {
    const vec3 way = turned(wish, turn);
    const float length = glm::length(way);
    const CastHit wall = meet(aim, size, way / length, length * most);
    return wall ? wall.distance / length : most;
}

void FreeSight::judge(int i, vec3 aim, vec3 wish) {
    const float steep = std::max(slopeOf(turned(wish, heading(i, wish))) - std::max(slopeOf(wish), high), 0.f);
    const float room = free(aim, wish, heading(i, wish), enough), metres = room * glm::length(wish);
    const float near = tightCost * std::max(tight - metres, 0.f) + tightestCost * std::max(tightest - metres, 0.f);
    headings.points[i] = room - near - turnCost * glm::length(heading(i, wish)) - steepCost * steep;
}

// Who falls into a hole has its rim before him at once: the eye begins to come nearer while it still sees him.
vec3 FreeSight::soon(vec3 aim, float dt) {
    const vec3 way = dt > 0 ? (aim - before) / dt * foresight : vec3(0);
    const float length = glm::length(way);
    if (length < step) return aim;
    const CastHit wall = meet(aim, size, way, length);
    return aim + way * (wall ? wall.distance / length : 1);
}

void FreeSight::choose(vec3 aim, vec3 wish, bool first) {
    auto& [points, chosen, next] = headings;
    const int others = int(points.size()) - 1;
    judge(0, aim, wish);
    if (chosen != 0) judge(chosen, aim, wish);
    for (int looks = first ? others : looksAtOnce; looks > 0; looks--) {
        judge(next, aim, wish);
        next = next % others + 1;
    }
    const int best = int(std::ranges::max_element(points) - points.begin());
    if (first || best == 0 || points[best] > points[chosen] + better) chosen = best;
}

void FreeSight::turnTo(vec2 goal, vec3 wish, float dt) {
    const float slope = slopeOf(turned(wish, turn));
    vec2 rest(shortestAngle(turn.x, goal.x), goal.y - turn.y);
    // To his other side the eye goes over the hero's head, where there is most room.
    if (std::abs(rest.x) > overHead) rest.y = steepest - slope;
    const vec2 gone = rest * part(dt, glm::length(goal) > glm::length(turn) ? turningAway : turningBack);
    const float way = glm::length(gone * vec2(std::cos(glm::radians(slope)), 1));
    turn += gone * std::min(swiftest * dt / std::max(way, tiny), 1.f);
}

void FreeSight::comeTo(float room, float length, float dt) {
    const bool isNearer = room < share;
    const float goal = share + (room - share) * part(dt, isNearer ? comingNear : goingBack);
    share = moveTowards(share, goal, (isNearer ? fastest : fastestBack) * dt / length);
}

vec3 FreeSight::find(vec3 aim, vec3 wish, float dt) {
    const float length = glm::length(wish);
    if (length < tiny) return aim + wish;
    if (glm::distance(aim, before) > leap) forget();
    casts.keepUp(walls);
    if (aim != before) casts.forget();
    const bool first = isCut = share == 0;
    choose(aim, wish, first);
    const vec2 goal = heading(headings.chosen, wish);
    const float there = free(aim, wish, goal);
    const float least = std::min(nearest / length, 1.f); // also where he stands in the ground himself
    const vec3 open = aim + turned(wish, goal) * there;
    if (first) {
        turn = goal, share = std::max(there, least);
        eye = aim + turned(wish, goal) * share;
    } else {
        const vec3 carried = aim + turned(wish, turn) * share;
        turnTo(goal, wish, dt);
        const vec3 ahead = soon(aim, dt);
        float here = std::min(free(aim, wish, turn), there);
        if (ahead != aim) here = std::min(here, free(ahead, wish, turn));
        comeTo(std::max((here + there) / 2, least), length, dt);
        const vec3 place = moveTowards(carried, aim + turned(wish, turn) * share, fastest * dt);
        eye = follow(aim, place, open, dt);
        const vec3 way = eye - aim; // walls may have led it elsewhere
        turn = {shortestAngle(yawOf(wish), yawOf(way)), slopeOf(way) - slopeOf(wish)};
        share = std::max(glm::length(way) / length, tiny);
    }
    before = aim;
    return eye;
}

vec3 FreeSight::follow(vec3 aim, vec3 place, vec3 open, float dt) {
    auto sees = [&](vec3 from, vec3 to) { return !meet(from, size / 2, to - from, glm::distance(from, to)); };
    if (walls.bits == 0) {
        outside = false;
        return place;
    }
    const float most = fastest * dt;
    const bool seen = sees(aim, eye);
    outside = outside || seen;
    if (!outside) return moveTowards(eye, open, most);
    auto& [seconds, trail] = lost;
    seconds = seen && glm::distance(aim, eye) > nearest - slack ? 0 : seconds + dt;
    if (seconds > patience && glm::distance(aim, open) > nearest) {
        trail.clear();
        return moveTowards(eye, open, 2 * most);
    }
    if (seen) {
        trail.clear();
    } else if (sees(eye, open)) {
        place = moveTowards(eye, open, most);
    } else if (!trail.empty()) { // the way that he went is free
        size_t bend = trail.size() - 1;
        while (bend > 0 && !sees(eye, trail[bend])) bend--;
        trail.erase(trail.begin(), trail.begin() + long(bend));
        place = moveTowards(eye, trail[0], most + glm::distance(aim, before));
        if (place == trail[0] && trail.size() > 1) trail.erase(trail.begin());
    }
    if (trail.empty() || glm::distance(trail.back(), aim) > step) trail.push_back(aim);
    // Not through his head either.
    if (const vec3 way = place - aim; glm::length(way) < nearest) place = aim + normalized(way) * nearest;
    const vec3 next = glide(eye, place);
    // Round a hill it goes where he stays in sight: nearer to him.
    if (!seen || sees(aim, next)) return next;
    return glide(eye, moveTowards(eye, aim, std::clamp(glm::distance(eye, aim) - nearest, 0.f, most)));
}

vec3 FreeSight::glide(vec3 from, vec3 to) {
    constexpr int bends = 4;                      // that it turns along
    constexpr float slim = 0.8f;                  // of its size, or it would stick where it has just fitted
    constexpr float ahead = 0.005f, off = 0.002f; // metres that it keeps from a wall
    for (int turns = 0; turns < bends; turns++) {
        const vec3 way = to - from;
        const float length = glm::length(way);
        if (length < tiny / 10) break;
        const CastHit wall = meet(from, size * slim, way, length);
        if (!wall) return to;
        from += way / length * std::max(wall.distance - ahead, 0.f);
        to -= wall.normal * (std::min(glm::dot(to - from, wall.normal), 0.f) - off);
    }
    return from;
}

void FreeSight::forget() {
    share = 0;
    lost = {};
}

void FreeSight::moved(vec3 by) {
    before += by, eye += by;
    for (vec3& place : lost.trail) place += by;
}
