#include "game/tower/climber/FootWay.h"

constexpr float wall = 5; // metres from the tower's middle

// A wall leads whoever runs against it to the ladder, which is seen the better the less one looks along that wall.
static float alongWall(vec3 here, float toLadder) {
    constexpr float flat = 45, free = 8, corner = 4; // degrees; metres from the tower's middle
    if (std::abs(here.x) > free) return toLadder;    // or he would run into the next stall
    const float toCorner = yawOf(vec3(std::copysign(corner, here.x) - here.x, 0, -wall - here.z));
    const float most = std::max(flat, std::abs(here.x) > corner ? std::abs(toCorner) : 0);
    return std::clamp(toLadder, -most, most);
}

FootWay FootWay::To(vec3 goal, vec3 here, bool isLadder) {
    constexpr float corner = 8, front = 7, inside = 3, wide = 45; // metres from the tower's middle; degrees
    const bool isOnRoof = here.y > -wall;                         // where nothing is in the way
    if (!isOnRoof && here.z > wall && std::abs(here.x) < corner && goal.z < 0)
        return {View::Behind, std::copysign(90.f, here.x)};
    if (!isOnRoof && here.z >= -wall && std::abs(goal.x) < wall) {
        constexpr float aslant = 0.6f; // of the way ahead: more would fill the picture with the wall
        const float ahead = front + here.z, aside = std::min(std::abs(here.x) - inside, aslant * ahead);
        return {View::Beside, yawOf(vec3(-std::copysign(aside, here.x), 0, -ahead))};
    }
    const float ahead = yawOf(goal - here);
    if (isLadder && std::abs(ahead) > wide) return {View::FromStall, alongWall(here, ahead)};
    const bool isAside = !isLadder && std::abs(shortestAngle(yawOf(-here), ahead)) > wide;
    if (isAside) return {View::ToStall, ahead};
    return {isOnRoof || isLadder || std::abs(ahead) <= wide ? View::Yard : View::FromStall, ahead};
}
