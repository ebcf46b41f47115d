#include "engine/camera/RestingEye.h"

#include "engine/base/Ease.h"

static constexpr int steps = 11;         // to each side
static constexpr float widest = 165;     // degrees
static constexpr float patience = 0.8f;  // seconds
static constexpr float elsewhere = 0.7f; // metres: from there it may go round him again

static constexpr float held = 0.02f; // degrees: nobody has turned it

void RestingEye::leadTo(vec3 goal) {
    constexpr float another = 1; // metres: so far away it is another goal
    if (glm::distance(ledTo, goal) > another) *this = {};
    ledTo = goal;
}

void RestingEye::wait(vec3 place, float heading, bool drags) {
    constexpr float step = 0.01f; // metres
    const bool isStill = glm::distance(place, std::exchange(before, place)) < step;
    const bool isTurned = std::abs(shortestAngle(std::exchange(expected, heading), heading)) >= held;
    if (isStill && isTurned && drags) stand = place;
    rested = 0, looks = 0, goal = 0;
}

float RestingEye::turn(vec3 place, float heading, const Judge& judge, float dt) {
    constexpr float still = 0.3f; // metres a second
    const bool isLeft = glm::distance(place, std::exchange(before, place)) <= still * dt &&
                        std::abs(shortestAngle(expected, heading)) < held;
    expected = heading;
    rested = isLeft ? rested + dt : 0;
    if (rested == 0) looks = 0, goal = 0;
    if (rested < patience || glm::distance(place, stand) < elsewhere) return 0;
    if (goal == 0) {
        look(judge);
        return 0;
    }
    constexpr float calm = 55; // degrees a second, and half as many more in the middle
    const float gone = ease(Ease::InOutSine, way);
    way = std::min(way + dt * calm / std::max(std::abs(goal), calm / 2), 1.f);
    const float now = goal * (ease(Ease::InOutSine, way) - gone);
    if (way == 1) stand = place, drift += goal;
    expected += now;
    return now;
}

// One heading a frame, the nearest ones first: the further round, the freer it has to be. Where none is, it stays,
// unless he is hidden there.
void RestingEye::look(const Judge& judge) {
    constexpr float enough = 0.2f, free = 0.1f;      // parts of the picture: to stay, to look no further
    constexpr float near = 0.35f, aDegree = 0.0013f; // ... to go there, and less for each degree
    constexpr float better = 0.2f;                   // ... less, to go still further
    constexpr int all = 2 * steps + 1;
    if (looks == all) return;
    const int side = (looks % 2 == 1) == (drift <= 0) ? 1 : -1; // first back to where it came from
    const float degrees = float((looks + 1) / 2 * side) * widest / steps;
    const float share = judge(degrees);
    const bool isFirst = looks++ == 0, isFree = share <= (isFirst ? enough : free);
    if (isFirst) isHidden = share == 1;
    const bool willDo = isHidden || share < near - std::abs(degrees) * aDegree;
    if (isFirst || (willDo && (isFree || share < least - better))) best = degrees, least = share;
    if (isFree) looks = all;
    if (looks == all) goal = best, way = 0;
}
