#include "engine/render/world/passes/GivingWay.h"

#include "engine/base/Clock.h"
#include "engine/render/world/passes/SightLine.h"

// What has given way comes back only after a while, or it would flicker: some things sway or turn on their stands.
float GivingWay::decide(DrawnModel& one, float left) const {
    constexpr double away = 0.5; // seconds
    if (left < 1) one.since = time;
    return left < 1 || time >= one.since + away ? one.wanted = left : one.wanted;
}

// What stands in or on a thing goes with it, and so does who would have stayed alone: a keeper without his stall, or
// the cup that holds an egg.
bool GivingWay::belongsTo(const DrawnModel& one, const DrawnModel& gone) {
    constexpr float cup = 1.6f, largest = 2.5f, straight = 0.1f; // metres: its radius; from the middle of what it holds
    if (one.radius < gone.radius) {
        const Bounds box = gone.mesh->bounds.transformed(gone.place);
        return glm::distance(one.center, gone.center) < gone.radius * 0.75f &&
               box.contains({one.center.x, box.center().y, one.center.z});
    }
    const vec3 way = one.center - gone.center;
    const bool isSmall = one.radius < std::clamp(1.7f * gone.radius, cup, largest) && -way.y < one.radius;
    return isSmall && way.y < 0 && glm::length(vec2(way.x, way.z)) < straight;
}

void GivingWay::look(const View& view, std::span<DrawnModel* const> seen) {
    const SightLine sight(view);
    const double before = sight.isWatching() ? std::exchange(time, gameClock.unscaledTime) : time;
    const float fading = float(gameClock.unscaledTime - before) / 0.25f; // seconds
    if (sight.isWatching()) picture++;
    std::vector<const DrawnModel*> gone;
    for (DrawnModel* one : seen) {
        const bool mayGo = one->givesWay && one->travels <= 0;
        const SightLine::Way way = mayGo ? sight.giveWay(one->inSight()) : SightLine::Way{};
        one->opens = way.opens;
        const bool isNew = sight.isWatching() && std::exchange(one->seenIn, picture) + 1 != picture;
        if (isNew || !mayGo) one->wanted = way.left, one->since = -INFINITY;
        one->left = sight.isWatching() ? moveTowards(one->left, decide(*one, way.left), isNew ? 1 : fading) : 1;
        if (one->left < 1) gone.push_back(one);
    }
    for (const DrawnModel* thing : gone) {
        const float left = thing->left, unseen = std::max(left - SightLine::ghost, 0.f) / (1 - SightLine::ghost);
        for (DrawnModel* one : seen) {
            if (one->heroPart != HeroPart::None || one->left <= left || !belongsTo(*one, *thing)) continue;
            one->left = one->isPosed() ? unseen : left; // a keeper's faint face would lie over the hero's
        }
    }
}
