#include "engine/navigation/PathAgent.h"

#include "engine/base/Clock.h"
#include "engine/navigation/WalkGround.h"

DESCRIBE(PathAgent) { FIELDS(_speed) }

void PathAgent::stop() {
    goal.reset();
    asked.reset();
    corners.clear();
}

void PathAgent::onDisable() { stop(); }

void PathAgent::onFrame() {
    if (!goal || asking) return;
    // Once a second also for the same goal: others may have pushed it off its way, or dug it up.
    if (asked && glm::distance(*goal, *asked) < 0.25f && gameClock.time < nextAsk) return;
    asked = goal;
    nextAsk = gameClock.time + 1;
    ask(*goal).forget();
}

Task<> PathAgent::ask(vec3 to) {
    asking = true;
    WalkPath path = co_await requestPath(object().position(), to);
    asking = false;
    if (!asked) co_return; // stopped meanwhile
    corners.assign(path.corners.rbegin(), path.corners.rend());
    if (corners.size() > 1) corners.pop_back(); // it has gone on since
}

vec3 PathAgent::desiredVelocity() {
    const vec3 place = object().position();
    // Near enough to a corner that the next step can't pass it. Heights don't count: stairs have none of their own.
    const float near = std::max(0.1f, _speed * gameClock.stepTime * 0.5f);
    while (!corners.empty()) {
        const vec3 way(corners.back().x - place.x, 0, corners.back().z - place.z);
        if (glm::length(way) > near) return normalized(way) * _speed;
        corners.pop_back();
    }
    return vec3(0);
}
