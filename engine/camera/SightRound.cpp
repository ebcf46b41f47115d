#include "engine/camera/SightRound.h"

#include "engine/render/world/Camera.h"

View SightRound::from(float degrees) const {
    const quat turn = fromEuler(0, degrees, 0);
    View there = now;
    there.position = hero + turn * wish;
    there.rotation = lookRotation(turn * (look - wish));
    return there;
}

bool SightRound::isInYard(const View& view) const {
    const auto out = [&](vec3 place) { return glm::length((place - yard.middle) * vec3(1, 0, 1)); };
    return out(hero) > yard.radius || out(view.position) < yard.radius;
}

bool SightRound::looksAlongFence(float degrees) const {
    constexpr float aside = 120, step = 15; // degrees
    const vec3 ahead = from(degrees).rotation * axisForward;
    const float left = shortestAngle(yawOf(ahead), yawOf(now.hero.goal.value_or(hero + ahead) - hero));
    return std::abs(left) < aside && !isInYard(from(degrees + std::copysign(step, left)));
}

bool SightRound::leadsOn(const View& view, float aside) const {
    constexpr float ahead = 42; // degrees to each side
    if (!isFree(view)) return false;
    if (showsGoal(view, aside)) return true;
    return next != *view.hero.goal &&
           std::abs(shortestAngle(yawOf(view.rotation * axisForward), yawOf(next - hero))) < ahead;
}

bool SightRound::isFree(const View& view) const {
    constexpr float body = 0.04f, clear = 0.07f; // parts of the picture's width
    if (!view.hero.goal) return true;
    const vec3 head = view.toScreen(view.hero.middle + view.hero.half), place = view.toScreen(*view.hero.goal);
    const float he = view.toScreen(hero).x / view.pixels.x, goal = place.x / view.pixels.x;
    const float aside = he < 0.5f ? goal - he : he - goal;
    return holdsMuch ? aside > clear : std::abs(aside) > body || place.y > head.y;
}

// Earth doesn't give way to the sight of him, as most things do.
float SightRound::shareIn(const View& view, bool isGoalSeen, float most) const {
    const vec3 legs = view.hero.middle - view.hero.half * 0.75f, way = view.position - legs;
    const bool isBehind = bool(Physics::castRay(legs, normalized(way), glm::length(way), Layers::mask({"Terrain"})));
    constexpr float unseen = 0.7f;
    const float share = camera.shareBefore(view);
    if (isBehind || share > 1) return 1;
    if (!view.hero.goal) return share;
    return isGoalSeen ? std::min(share, most) : lerp(unseen, 1, share);
}

// What has given way already is better than not to see where he is led.
float SightRound::share() const { return shareIn(now, leadsOn(now), 0.45f); }

float SightRound::shareFrom(float degrees) const {
    constexpr float widest = 90; // degrees, but for a goal
    const bool isSeen = leadsOn(now) && (!now.hero.goal || share() < 1);
    if (isSeen && std::abs(degrees) > widest) return 1;
    const View there = from(degrees);
    if (!isInYard(there) || !sight.hasRoom(hero, there.position - hero)) return 1;
    constexpr float inside = 0.22f, atSide = 0.3f; // parts of the picture's width: further in than it has to be
    constexpr float less = 0.12f;                  // share: so it is chosen only where none shows it further in
    if (leadsOn(there, inside) || (!isSeen && looksAlongFence(degrees))) return shareIn(there, true);
    return isSeen ? 1 : std::max(shareIn(there, leadsOn(there, atSide)), less);
}
