#include "engine/render/world/passes/SightLine.h"

namespace {
constexpr float window = 1.05f;   // metres round him, up to where it ends softly
constexpr float before = 0.4f;    // metres before him; what is nearer to him he stands in
constexpr float nearEye = 0.5f;   // part of the way to him
constexpr float overSoles = 0.5f; // metres; what ends below is a floor, or hides little

// Into the box, where it reaches from -1 to 1 on all axes once it is `wider`.
struct Inside {
    Inside(const Bounds& box, const mat4& place, float wider)
        : toBox(glm::inverse(place)), middle(box.center()),
          half(box.size() * 0.5f + wider / std::max(glm::length(vec3(place[0])), 1e-4f)) {}
    vec3 operator()(vec3 point) const { return (vec3(toBox * vec4(point, 1)) - middle) / half; }
    mat4 toBox;
    vec3 middle, half;
};

bool isInCube(vec3 point) { return std::max({std::abs(point.x), std::abs(point.y), std::abs(point.z)}) < 1; }

bool crossesCube(vec3 from, vec3 to) {
    float enters = 0, leaves = 1;
    for (int axis = 0; axis < 3; axis++) {
        const float way = to[axis] - from[axis];
        if (std::abs(way) < 1e-6f) {
            if (std::abs(from[axis]) > 1) return false;
            continue;
        }
        const float a = (-1 - from[axis]) / way, b = (1 - from[axis]) / way;
        enters = std::max(enters, std::min(a, b));
        leaves = std::min(leaves, std::max(a, b));
    }
    return enters <= leaves;
}

bool crossesBall(vec3 from, vec3 to) {
    const vec3 way = to - from;
    const float part = clamp01(-glm::dot(from, way) / std::max(glm::dot(way, way), 1e-6f));
    return glm::length(from + way * part) < 1;
}

// A pillar is as thick at its foot as in the middle.
bool crossesPillar(vec3 from, vec3 to) {
    const vec2 start(from.x, from.z), way = vec2(to.x, to.z) - start;
    const float rise = std::abs(to.y - from.y) < 1e-6f ? 1e-6f : to.y - from.y;
    const float a = (-1 - from.y) / rise, b = (1 - from.y) / rise;
    const float enters = std::max(0.f, std::min(a, b)), leaves = std::min(1.f, std::max(a, b));
    const float nearest = -glm::dot(start, way) / std::max(glm::dot(way, way), 1e-6f);
    return enters <= leaves && glm::length(start + way * glm::clamp(nearest, enters, leaves)) < 1;
}

// No part of the place itself: among larger things than stalls only what is taller than wide.
bool goesWhole(const SightLine::Thing& thing) {
    constexpr float tiny = 0.6f, stall = 5, tree = 9; // metres from the middle
    const vec3 size = thing.box.size();
    const float largest = size.y > std::max(size.x, size.z) ? tree : stall;
    return !thing.isPassing && thing.radius > tiny && thing.radius < largest;
}
} // namespace

SightLine::SightLine(const View& view)
    : eye(view.position), hero(view.hero.middle), half(view.hero.half),
      far(half == vec3(0) ? 0 : glm::distance(eye, hero)), isAlone(view.hero.isAlone),
      looksPast(isAlone || view.hero.looksOn), goal(view.hero.goal) {
    const vec3 way = normalized(hero - eye);
    for (int i = 0; i < 3; i++) points[i] = hero + half * (0.6f * float(i) - 0.7f) - way * std::min(before, far);
    for (int i = 0; i < across * up; i++) {
        const vec2 part = vec2(i % across + 0.5f, i / across + 0.5f) / vec2(across, up);
        picture[i] = view.toWorld({view.pixels * part, far * 0.85f});
    }
}

SightLine::Way SightLine::giveWay(const Thing& thing) const {
    if (!isWatching()) return {};
    if (isInTheWay(thing)) return {.left = 0};
    if (thing.isPosed && isBesideHim(thing.center)) return {.left = 0};
    if (!mayConcern(thing.center, thing.radius)) return {};
    if (!goesWhole(thing)) return {.opens = meets(thing.box, thing.place)};
    if (isAtEye(thing)) return {.left = 0};
    const bool hides = isHiddenBy(thing);
    return {.left = hides ? ghost : 1, .opens = hides};
}

uint64_t SightLine::coveredBy(const Thing& thing) const {
    constexpr uint64_t all = (1ull << across * up) - 1;
    if (!goesWhole(thing) || (thing.givesWay && (thing.isPosed || isInTheWay(thing)))) return 0; // or walks on
    if (hidesGoal(thing)) return all;
    if (!mayConcern(thing.center, thing.radius)) return 0;
    if (!isBehindHim(thing.center) && isHiddenBy(thing)) return all; // he may stand right at it, or under it
    const Inside inside(thing.body, thing.place, 0);
    const vec3 from = inside(eye);
    uint64_t covered = 0;
    for (int i = 0; i < across * up; i++)
        covered |= uint64_t((thing.isPlant ? crossesBall : crossesCube)(from, inside(picture[i]))) << i;
    return covered;
}

// What stands over there is part of the view.
bool SightLine::hidesGoal(const Thing& thing) const {
    constexpr float near = 1.4f; // times as far as he is
    if (!goal || glm::distance(thing.center, eye) > near * far || glm::distance(*goal, eye) < near * far) return false;
    const Inside inside(thing.body, thing.place, 0);
    return crossesBall(inside(eye), inside(*goal + axisUp * half.y));
}

bool SightLine::mayConcern(vec3 center, float radius) const {
    const vec3 way = hero - eye;
    const float part = clamp01(glm::dot(center - eye, way) / (far * far));
    const float reach = radius + std::max(glm::length(half) + window, far * nearEye);
    return glm::distance(center, eye + way * part) < reach;
}

bool SightLine::meets(const Bounds& box, const mat4& place) const {
    const float soles = hero.y - std::abs(half.y);
    if (eye.y > soles && box.transformed(place).max.y < soles + overSoles) return false;
    if (isInCube(Inside(box, place, far * nearEye)(eye))) return true;
    const Inside inside(box, place, window);
    return std::ranges::any_of(points, [&](vec3 point) { return crossesCube(inside(eye), inside(point)); });
}

bool SightLine::isHiddenBy(const Thing& thing) const {
    constexpr float shoulders = 0.5f;                                             // metres
    const float edge = !thing.givesWay ? shoulders : thing.isGoing ? 0.3f : 0.2f; // or it would come and go
    Inside inside(thing.body, thing.place, edge);
    if (!thing.givesWay) inside.half.x = inside.half.z = std::max(inside.half.x, inside.half.z); // it may turn
    const auto crosses = thing.isPlant ? crossesBall : crossesPillar;
    return std::ranges::count_if(points, [&](vec3 p) { return crosses(inside(eye), inside(p)); }) > thing.givesWay;
}

bool SightLine::isBehindHim(vec3 center) const {
    const vec3 behind = center - hero, way = hero - eye;
    return behind.x * way.x + behind.z * way.z > 0;
}

bool SightLine::isAtEye(const Thing& thing) const {
    constexpr float near = 0.3f; // metres
    return glm::length(Inside(thing.box, thing.place, near)(eye)) < 1;
}

bool SightLine::isInTheWay(const Thing& thing) const {
    const float part = looksPast ? 0.8f : 0.45f, most = looksPast ? 6 : 3.5f; // of the way to him; metres
    return (thing.isPosed || (looksPast && goesWhole(thing))) &&
           glm::distance(thing.center, eye) < std::min(far * part, most);
}

bool SightLine::isBesideHim(vec3 center) const {
    constexpr float near = 8, behind = 2.5f; // metres from the eye; who stands further back is his audience
    const bool isAbove = center.y - hero.y > 2 * std::abs(half.y); // as on the sign of a stall
    return isAlone && far < near && !isAbove && glm::dot(center - hero, hero - eye) < behind * far;
}
