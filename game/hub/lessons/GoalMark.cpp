#include "game/hub/lessons/GoalMark.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/View.h"
#include "engine/ui/SignRoom.h"
#include "game/hub/lessons/PointingInput.h"

DESCRIBE(GoalMark) {}

bool GoalMark::IsSeen() const {
    constexpr double glance = 0.4; // seconds that the eye may pass by
    return gameClock.time <= _seenAt + glance;
}

// Pixels, up to where prices and names stand at the goal, and an arrow would lie over them.
static float topOfSigns(const SignRoom& room, vec3 goal, const Box& arrow) {
    constexpr float there = 3; // metres
    float top = arrow.min.y;
    for (const Box& sign : room.signsNear(goal + axisUp, there))
        if (sign.min.x < arrow.max.x && sign.max.x > arrow.min.x) top = std::max(top, sign.max.y);
    return top;
}

// Pixels to the side that leave prices behind it free; those at the goal lie below it.
static float besideSigns(const SignRoom& room, vec3 goal, const Box& arrow) {
    constexpr float near = 8; // metres
    float way = 0;
    for (const Box& sign : room.signsNear(goal, near)) {
        if (besides(sign, arrow) == 1) continue;
        const float left = arrow.max.x - sign.min.x, right = sign.max.x - arrow.min.x;
        way = left < right ? -left : right;
    }
    const float most = arrow.size().x / 3;
    return std::clamp(way, -most, most);
}

// By a stall or a wall before it, which it would seem to mean.
static bool isCovered(const View& view, const PointingInput& way) {
    constexpr float aside = 0.8f; // metres to its left and right
    // Metres that the goal's own things reach; whoever has to go round something may see them from behind.
    const float own = way.Corners.empty() ? 3 : 1.2f;
    const vec3 goal = way.End;
    for (const float side : {0.f, -aside, aside}) {
        const vec3 sight = goal + axisUp + view.rotation * axisRight * side - view.position;
        const float far = glm::length(sight) - own;
        if (far < 0 || !Physics::castRay(view.position, normalized(sight), far, Layers::mask({"Default"})))
            return false;
    }
    return true;
}

void GoalMark::Place(const View& view, const SignRoom& room, const PointingInput& input) {
    // Right before the eye it is smaller, and nearer to its goal, or it would hide it.
    const float near = std::clamp(glm::distance(view.position, input.End) / 14 - 0.12f, 0.3f, 1.5f);
    const float size = near * input.LocalScale;
    const vec3 over = input.End + axisUp * size * 2.8f;
    object().setPosition(over);
    if (view.toScreen(over).z < size) return;                   // behind the eye
    const Box shown = room.shownAt({over - size, over + size}); // whichever way it points
    const float metre = view.pixelsOf(1, over), lift = (topOfSigns(room, input.End, shown) - shown.min.y) / metre;
    _lift += (lift - _lift) * std::min(gameClock.deltaTime * 8, 1.f);
    const Box lower{shown.min, {shown.max.x, shown.center().y}};
    const float aside = besideSigns(room, input.End, shown.moved({0, _lift * metre})) / metre;
    _aside += (aside - _aside) * std::min(gameClock.deltaTime * 8, 1.f);
    object().setPosition(over + view.rotation * axisRight * _aside +
                         axisUp * (_lift + size * 0.35f * float(std::abs(std::sin(gameClock.time * 4)))));
    // Where it would reach up to the wallets or out of the picture, or stand on his cap, the way there is enough.
    const Box lifted = lower.moved({0, _lift * metre});
    const float inside = clamp01((view.pixels.y - lifted.max.y) / lifted.size().y);
    object().setLocalScale(vec3(size * std::min({inside, room.freeOfIcons(lifted), room.freeOfHero(lifted)})));

    constexpr float highest = 3.5f, edge = 0.08f; // metres, over which nobody sees what it belongs to; of the picture
    const vec2 goal(view.toScreen(input.End + axisUp));
    const float free = std::min(room.freeOfIcons({goal, goal}), room.freeOfIcons(lower));
    const bool isInPicture = goal.y > view.pixels.y * edge && shown.min.x > 0 && shown.max.x < view.pixels.x;
    if (lift < highest && isInPicture && free > 0.5f && !isCovered(view, input)) _seenAt = gameClock.time;
}
