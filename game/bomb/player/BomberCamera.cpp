#include "game/bomb/player/BomberCamera.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/body/Dawdling.h"
#include "game/dig/player/body/LandingSpot.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/IDigController.h"

namespace BombMode::Character {
using namespace DiggerMode::Character;

DESCRIBE(BomberCamera) {}

static constexpr float andNext = 2.5f; // seconds after a blast in which he may throw again

void BomberCamera::onFirstFrame() {
    DiggerCamera::onFirstFrame();
    thrower = _digger->get<Movement::IDigController>();
    thrower->OnDigPerformed.add(this, [this](vec3 blast) { crater = blast; });
    const auto goesOn = [this] { isDown = false; };
    _digger->get<Movement::DiggerCharacterMotor>()->OnStartMoving.add(this, goesOn);
    _digger->get<Management::ReturnToSurfaceController>()->OnReturnedToSurface.add(this, goesOn);
}

void BomberCamera::onFrame() {
    DiggerCamera::onFrame();
    if (!_arriving) keepToField();
}

// Wherever he throws, the eye keeps its heading. To a stall that he is led to it turns when he has done with his bomb.
void BomberCamera::keepToField() {
    constexpr float deep = 1.5f, lost = 40; // metres below him; what is lost he has left behind on his way home
    const std::optional<vec3> blast = thrower->ComingBlast();
    if (blast) hole = *blast;
    before = _digger->position();
    throws = blast ? andNext : std::max(0.f, throws - gameClock.deltaTime);
    _rig->setGoesRound(throws == 0);
    const bool stands = _digger->get<Movement::DiggerCharacterMotor>()->LastMoveDirection() == vec3(0);
    const float below = _digger->position().y - hole.y;
    if (blast && stands && below > deep && below < lost) isDown = true; // or the near rim would hide it
}

// Whoever runs on past his bomb sees it burst all the same, and its hole: the eye stands back, and looks between both.
DiggerCamera::Shot BomberCamera::overLawn(float dt) {
    constexpr vec2 seen{4.5f, 1.2f}, most{5, 7}; // metres beside him and behind: anyway, and beyond these
    constexpr float lost = 16;                   // ... too far away
    constexpr float leaves = 0.5f, comes = 2;    // seconds: who throws on and on isn't seen from near and far in turn
    constexpr vec2 farther{0.06f, 0.13f};        // for each of these metres
    constexpr float between = 0.75f;             // part of them
    const quat heading = fromEuler(0, _rig->horizontal(), 0);
    const vec3 way = hole - _digger->position();
    const float radius = thrower->HoleRadius();
    const float aside = glm::dot(way, heading * axisRight), back = -glm::dot(way, heading * axisForward);
    const vec2 far = vec2(std::abs(aside), back) + radius;
    const auto isHole = [&] { return _ground && _ground->field().isOpen(hole); }; // not on solid ground
    const bool isNew = throws > 0 && hole.y > -2 * radius && isHole(); // and no shaft that he has come home from
    const vec2 wish = isNew && std::max(far.x, far.y) < lost ? glm::clamp(far - seen, vec2(0), most) : vec2(0);
    beside.to(std::copysign(wish.x, aside), wish.x > std::abs(beside) ? leaves : comes, dt);
    behind.to(wish.y, wish.y > behind ? leaves : comes, dt);
    Shot shot = DiggerCamera::overLawn(dt);
    shot.aim += between * vec3(beside, 0, -behind);
    shot.away *= 1 + std::max(farther.x * std::abs(beside), farther.y * behind);
    return shot;
}

bool BomberCamera::looksDown() const {
    constexpr float aloft = 2; // metres: from there on he sees the land, too, up to the sky
    const bool seesLand = !seesBlast() && (_landing->Height() > aloft || _dawdling->IsOn()); // there is more to see
    return (isDown && !seesLand) || (seesBlast() && leaps()) || _depth->CurrentDepth() > 1;
}

// His bomb, and then what it throws about.
bool BomberCamera::seesBlast() const {
    constexpr float flies = 1.2f; // seconds
    return throws > andNext - flies;
}

// Whoever runs or falls into a flat hole still sees his bomb on the lawn burst from above, and himself afterwards.
bool BomberCamera::staysOverLawn() const {
    constexpr float onLawn = 1; // metres below it at most
    const bool isFlat = _depth->CurrentDepth() < thrower->HoleRadius() && hole.y > -onLawn;
    const bool isSeen = thrower->ComingBlast() || !_earth->hides(*_digger);
    return isSeen && (DiggerCamera::staysOverLawn() || (seesBlast() && isFlat));
}

// Metres to the right of him: the middle of the hole that his last bomb has left; none once he has left it.
std::optional<float> BomberCamera::toHole(float size) const {
    constexpr float left = 6.5f; // metres for a plain bomb
    const vec3 way = crater - _digger->position();
    if (!(glm::length(way) < left * size)) return {};
    return glm::dot(way, right());
}

vec3 BomberCamera::right() const { return glm::cross(_earth->toEye(), axisUp); }

// His hole stays in the picture's upper half, however he falls about in it: below it lies what comes next.
DiggerCamera::Shot BomberCamera::inEarth(float dt) {
    constexpr float time = 0.35f;    // seconds
    constexpr float toCup = 1.9f;    // metres to the right of him, with all that waits beside it
    constexpr float toStage = 1.4f;  // metres over him in the hall, which has nothing below it
    constexpr float bare = 0.8f;     // metres over the floor, where it looks elsewhere, for a plain bomb
    constexpr float falls = 2;       // metres that it may look over him, while he falls
    constexpr float ledge = 1.5f;    // ... below him, while he stands over his new hole
    constexpr float wide = 16 / 9.f; // in narrower pictures there would be no earth beside the hole
    const Ref<Camera> camera = Camera::main();
    const float narrow = camera ? std::sqrt(std::max(1.f, wide / camera->aspect())) : 1;
    const float size = thrower->DigPower() / thrower->plainBomb;
    _away.to((0.72f + 0.32f * size) * narrow, glides, dt);
    const float low = bare * size;
    const std::optional<float> aside = toHole(size);
    if (aside) {
        const vec3 moved = _digger->position() - before;
        turned.now -= glm::dot(moved, right());
        _higher.now = glm::clamp(_higher.now - moved.y, -ledge, falls * _away);
    }
    const bool isInHall = overBottom() < hall;
    turned.to(isInHall ? toCup : aside.value_or(0), time, dt);
    const float floor = crater.y - _earth->radiusOn(crater, thrower->HoleRadius());
    const float below = aside ? glm::clamp(_digger->position().y - floor, 0.f, low + ledge) : 0;
    _higher.to(isInHall ? toStage : low - below, time, dt);
    return {vec3(turned, _higher, 0), _away};
}

} // namespace BombMode::Character
