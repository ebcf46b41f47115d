#include "engine/render/world/passes/SightLine.h"

namespace {
constexpr float window = 1.05f;   // metres round him, up to where it ends softly
constexpr float before = 0.4f;    // metres before him; what is nearer to him he stands in
constexpr float nearEye = 0.5f;   // part of the way to him
constexpr float overSoles = 0.5f; // metres; what ends below is a floor, or hides little

// Metres from the middle. Trees, stalls and people, which lie between, go as a whole: half of one with a window in it
// looks worse than none.
constexpr float tiny = 0.6f, small = 1.6f, large = 5;
constexpr vec2 personSize{0.8f, 2.2f}; // so far reach people; pets and lifted things less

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

bool isTall(const SightLine::Thing& thing) {
    const vec3 size = thing.box.size();
    return size.y > std::max(size.x, size.z);
}

// A post or a gum machine, and no stall.
bool isSlim(const SightLine::Thing& thing) {
    const vec3 size = thing.box.size();
    return size.y > 1.5f * std::max(size.x, size.z);
}

// No part of the place itself: among larger things than stalls only what is taller than wide goes.
bool isFurnishing(const SightLine::Thing& thing) {
    constexpr float tree = 9; // metres
    return thing.radius < (isTall(thing) ? tree : large);
}

bool isSmall(const SightLine::Thing& thing) {
    return thing.radius > tiny && thing.radius < small && !thing.isPosed && !thing.isPassing;
}

bool isTree(const SightLine::Thing& thing) {
    return isTall(thing) && thing.radius > small && isFurnishing(thing) && !thing.isPosed && !thing.isPassing;
}
} // namespace

SightLine::SightLine(const View& view)
    : eye(view.position), hero(view.hero.middle), half(view.hero.half),
      far(half == vec3(0) ? 0 : glm::distance(eye, hero)), isAlone(view.hero.isAlone), goal(view.hero.goal) {
    const vec3 way = normalized(hero - eye);
    for (int i = 0; i < 3; i++) points[i] = hero + half * 0.7f * float(i - 1) - way * std::min(before, far);
    for (int i = 0; i < across * up; i++) {
        const vec2 part = vec2(i % across + 0.5f, i / across + 0.5f) / vec2(across, up);
        picture[i] = view.toWorld({view.pixels * part, far * 0.85f});
    }
}

SightLine::Way SightLine::giveWay(const Thing& thing) const {
    if (!isWatching()) return {};
    if (thing.isPosed && isInTheWay(thing.center)) return {.left = 0};
    if (!mayConcern(thing.center, thing.radius)) return {};
    const bool meetsIt = meets(thing.box, thing.place);
    const float left = thing.isPassing ? 1 : leftOf(thing, meetsIt);
    const bool staysWhole = isHis(thing);
    return {.left = staysWhole ? 1 : left, .opens = meetsIt && !isSmall(thing) && (staysWhole || !isTree(thing))};
}

float SightLine::leftOf(const Thing& thing, bool meetsIt) const {
    const bool isPerson = thing.isPosed && thing.radius > personSize.x && thing.radius < personSize.y;
    if (isPerson && (isLarger(thing.center) || isBesideHim(thing.center))) return 0;
    constexpr float most = 0.33f, besideHim = 0.1f; // parts of the picture
    if (thing.radius > personSize.y && fillsPicture(thing, most)) return 0;
    if (!meetsIt || thing.radius <= tiny) return 1;
    if (isTree(thing) && (fillsPicture(thing, besideHim) || hidesHands(thing))) return 0;
    if (isAtEye(thing) || hidesPart(thing) || (thing.radius < large && isHiddenBy(thing))) return 0;
    return thing.isPosed && thing.radius < large ? leftInside(thing.center) : 1;
}

void SightLine::findHis(const Thing& thing) {
    constexpr float arm = 0.9f; // metres
    if (!isWatching() || thing.isPosed || thing.isPassing || thing.isPlant) return;
    if (thing.radius <= tiny || !isFurnishing(thing)) return;
    const auto isAt = [&](vec3 place) {
        if (glm::distance(thing.center, place) > thing.radius + 2 * arm) return false;
        return isInCube(Inside(thing.body, thing.place, arm)(place));
    };
    const bool goes = hidesPart(thing) || (isSlim(thing) && !isBehindHim(thing.center));
    if ((!isAt(hero) || goes) && !(goal && isAt(*goal))) return;
    const bool isRoundEye = isInCube(Inside(thing.box, thing.place, arm)(eye)); // from inside one sees a wall, no stall
    if (!isRoundEye) his.push_back(thing.box.transformed(thing.place));
}

bool SightLine::isHis(const Thing& thing) const {
    return !thing.isPlant && std::ranges::any_of(his, [&](const Bounds& box) { return box.contains(thing.center); });
}

uint64_t SightLine::coveredBy(const Thing& thing) const {
    constexpr uint64_t all = (1ull << across * up) - 1;
    if (thing.isPosed || thing.isPassing || thing.radius <= tiny || !isFurnishing(thing)) return 0; // or walks on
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

int SightLine::hiddenBy(const Thing& thing, float wider) const {
    const Inside inside(thing.body, thing.place, wider);
    return int(std::ranges::count_if(points, [&](vec3 point) { return crossesBall(inside(eye), inside(point)); }));
}

bool SightLine::isHiddenBy(const Thing& thing) const {
    return hiddenBy(thing, 0.1f) > (thing.isGoing || isTree(thing) ? 0 : 1); // beside its edge it would come and go
}

bool SightLine::hidesPart(const Thing& thing) const {
    constexpr float arm = 0.2f; // metres
    return thing.radius < small && !thing.isPosed && hiddenBy(thing, arm) > 0;
}

bool SightLine::isBehindHim(vec3 center) const {
    const vec3 behind = center - hero, way = hero - eye;
    return behind.x * way.x + behind.z * way.z > 0;
}

bool SightLine::hidesHands(const Thing& thing) const {
    constexpr float reach = 0.8f, more = 0.15f; // metres; before it comes back
    return !isBehindHim(thing.center) && hiddenBy(thing, thing.isGoing ? reach + more : reach) > 0;
}

bool SightLine::isAtEye(const Thing& thing) const {
    constexpr float part = 0.25f; // of the way to him
    if (!isFurnishing(thing)) return false;
    // A stall goes before its roof fills the picture, and before any of it is cut.
    const bool isStall = isTall(thing) && thing.radius > personSize.y && thing.radius < large;
    constexpr float most = 3.5f; // metres: from further off he sees all of it, however far he stands himself
    return glm::length(Inside(thing.box, thing.place, isStall ? std::min(far * nearEye, most) : far * part)(eye)) < 1;
}

bool SightLine::fillsPicture(const Thing& thing, float most) const {
    constexpr float rest = 0.67f; // of it: what has gone comes back later than it went
    if (!isFurnishing(thing)) return false;
    const Inside inside(thing.body, thing.place, 0);
    const vec3 from = inside(eye);
    const auto covered = std::ranges::count_if(picture, [&](vec3 place) { return crossesBall(from, inside(place)); });
    return float(covered) > float(std::size(picture)) * most * (thing.isGoing ? rest : 1);
}

bool SightLine::isInTheWay(vec3 center) const {
    constexpr float part = 0.7f, most = 6; // of the way to him; metres
    return isAlone && glm::distance(center, eye) < std::min(far * part, most);
}

bool SightLine::isLarger(vec3 center) const {
    constexpr float part = 0.62f; // of the way to him, however far aside
    return glm::dot(center - eye, hero - eye) < far * far * part;
}

bool SightLine::isBesideHim(vec3 center) const {
    constexpr float near = 8, behind = 2.5f; // metres from the eye; who stands further back is his audience
    return isAlone && far < near && glm::dot(center - hero, hero - eye) < behind * far;
}

float SightLine::leftInside(vec3 center) const {
    const vec3 way = center - hero;
    if (std::abs(way.y) > 1.2f) return 1;
    return lerp(0.2f, 1, (glm::length(vec2(way.x, way.z)) - 0.55f) / 0.45f);
}
