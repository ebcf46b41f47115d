#include "game/rocket/place/SightsMakeWay.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRow.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(SightsMakeWay) {}

constexpr float atTop = 1.6f; // seconds after it

void SightsMakeWay::onFirstFrame() {
    for (const Ref<ModelRow>& row : object().getAllBelow<ModelRow>(true))
        _sights.push_back({row, row->object().localPosition()});
}

// Degrees free on that side of him; there is more room with his friends.
float SightsMakeWay::Free(float side) const {
    constexpr float alone = 22, left = 26, right = 40;
    if (_falls >= atTop) return alone;
    return side > 0 ? right : left;
}

void SightsMakeWay::onAfterFrame() {
    if (!ZTL_Static::Player || !Camera::main()) return;
    const ZTL_Character& player = *ZTL_Static::Player->Character();
    const bool falls = player.SecondsToLanding() > 0;
    if (!falls && _falls > 0) Return();
    _falls = falls ? _falls + gameClock.deltaTime : 0;
    if (!falls && player.SecondsToTop() <= 0) return;
    const vec3 eye = Camera::main()->object().position();
    for (Sight& sight : _sights) Place(sight, player.object().position() - eye, eye);
}

void SightsMakeWay::Return() {
    for (Sight& sight : _sights) {
        sight.aside = 0;
        sight.row->object().setLocalPosition(sight.home);
    }
}

void SightsMakeWay::Place(Sight& sight, vec3 toHim, vec3 eye) const {
    constexpr float longest = 480, soon = 80;             // metres
    const vec3 begins = eye * (1 - sight.row->travels()); // what travels comes along with the eye
    const vec3 off = sight.row->object().parent()->position() + sight.home - begins;
    if (off.y > soon || off.y < -longest) return;
    const float beside = shortestAngle(yawOf(toHim), yawOf(off));
    const float steep = std::min(glm::length(toHim) / std::max(glm::length(toHim * vec3(1, 0, 1)), 0.01f), 2.f);
    // As the eye turns, it stays on its side of him: the way to the other one leads through him.
    constexpr float crosses = 60; // degrees
    const bool stays = sight.aside != 0 && std::abs(beside) < crosses;
    const float side = std::copysign(1.f, stays ? float(sight.aside) : beside);
    const float free = Free(side) * steep, away = side * beside;
    // They all move on round the eye, so that none comes before another.
    const float way = away > 0 ? free * (1 - away / 180) : free - away;
    sight.aside.to(side * way, 0.3f, gameClock.deltaTime);
    const vec3 aside = angleAxis(sight.aside, axisUp) * off - off;
    sight.row->object().setLocalPosition(sight.home + aside);
}
