#include "game/bomb/player/BombAim.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/EarthCut.h"
#include "game/bomb/player/BombChase.h"
#include "game/bomb/player/BombController.h"
#include "game/dig/bots/Dwellers.h"
#include "game/dig/player/DiggerCharacterMotor.h"

namespace BombMode::Character::Movement {

namespace {
constexpr float ball = 0.4f; // metres
}

DESCRIBE(BombAim) {}

void BombAim::onCreate() {
    thrower = get<BombController>();
    chase = get<BombChase>();
    motor = get<DiggerMode::Character::Movement::DiggerCharacterMotor>();
    ground = World::find<TerrainRuntime>(true);
    dwellers = World::find<DiggerMode::NPC::Dwellers>();
}

bool BombAim::Stands() const { return motor->LastMoveDirection() == vec3(0); }

void BombAim::onFrame() {
    const Ref<EarthCut> earth = EarthCut::present();
    if (!thrower->IsInHole() || !earth || !earth->isWide() || !motor->IsGrounded() || !Stands()) return;
    constexpr float toFace = 1.2f, pace = 8;
    const quat waiting = lookRotation(normalized(StandingDirection() * vec3(1, 0, 1)) + earth->toEye() * toFace);
    object().setRotation(slerp(object().rotation(), waiting, clamp01(pace * gameClock.deltaTime)));
}

vec3 BombAim::Velocity() const {
    const vec3 ahead = Stands() ? StandingDirection() : thrower->Ahead();
    const vec3 velocity = Stands() && chase->ThrowsToHisFeet() ? UpAndBack() : thrower->LaunchVelocity(ToGround(ahead));
    const Ref<EarthCut> earth = EarthCut::present();
    return earth && earth->isWide() ? AlongCut(*earth, velocity) : velocity;
}

vec3 BombAim::UpAndBack() const {
    constexpr float rest = 0.8f; // seconds that it lies at his feet before it bursts
    return Physics::gravity * (std::min(0.f, rest - thrower->ExplosionDelay()) / 2);
}

vec3 BombAim::StandingDirection() const {
    const vec3 here = object().position();
    vec3 ahead = object().forward();
    if (!ground) return ahead;
    const vec3 inwards = ground->field().open().center() - here;
    if (!ground->field().isOpen(here)) return inwards;
    if (const Ref<EarthCut> earth = EarthCut::present(); earth && earth->isOpen()) {
        const vec3 along = glm::cross(axisUp, earth->toEye());
        const Ref<DiggerMode::NPC::Dweller> seen = dwellers ? dwellers->AtHome() : nullptr;
        if (seen) ahead = seen->object().position() - here;
        ahead = glm::dot(along, ahead) < 0 ? -along : along;
    }
    if (!thrower->IsInHole()) return ground->field().isOpen(thrower->ExpectedBlast(ahead)) ? ahead : inwards;
    return ground->field().isOpen(here + ahead * 2.f * thrower->HoleRadius()) ? ahead : -ahead;
}

// The first blast of a new bomb, or of a new way down, is a sight: not lost in a hole that he has dug before, nor does
// it roll back into one.
vec3 BombAim::ToGround(vec3 ahead) const {
    if (thrower->IsInHole() || !thrower->BelongsInField()) return ahead;
    constexpr float high = 1, deep = 2.5f, rim = 1; // metres
    const auto hasGround = [&](vec3 way) {
        const vec3 blast = thrower->ExpectedBlast(way), over = blast + thrower->IntoField(blast) + axisUp * high;
        const vec3 here = object().position(), side = normalized(glm::cross(axisUp, way)) * rim;
        return std::ranges::all_of(std::array{0.4f, 0.6f, 0.8f, 1.f, 1.2f}, [&](float part) {
            const vec3 place = vec3(mix(here, over, part).x, over.y, mix(here, over, part).z);
            return std::max(chase->DropAt(place - side), chase->DropAt(place + side)) < high + deep;
        });
    };
    for (const float degrees : {0, 20, -20, 40, -40, 60, -60, 80, -80, 120, -120, 180})
        if (const vec3 way = fromEuler(0, degrees, 0) * ahead; hasGround(way)) return way;
    return ahead;
}

// In a hole from beside him, where there is room: before his face it would hide him.
vec3 BombAim::From(vec3 way) const {
    const vec3 hand = thrower->Hand();
    if (!thrower->IsInHole() || way == vec3(0)) return hand;
    constexpr float reach = 0.9f; // metres
    for (const vec3 side : {glm::normalize(way), -glm::normalize(way)})
        if (!thrower->IsInEarth(hand + side * (reach + ball))) return hand + side * reach;
    return hand;
}

// No harder than the hole is wide, and not against a wall beside him: there the bomb would hang in the air.
vec3 BombAim::AlongCut(const EarthCut& earth, vec3 velocity) const {
    constexpr float flight = 0.45f, least = 1; // seconds; metres a second
    const vec3 along = glm::cross(axisUp, earth.toEye());
    const float most = std::max(std::abs(glm::dot(velocity, along)), least) * flight + ball;
    vec3 way = along * std::copysign(1.f, SideOf(along, velocity));
    if (!chase->ThrowsToHisFeet() && RoomTo(way, most) < besideFeet && RoomTo(-way, most) > besideFeet) way = -way;
    return way * std::max((RoomTo(way, most) - ball) / flight, least) + axisUp * velocity.y;
}

// Below 0 against the direction of the cut: where he throws or looks, but not over the same edge again.
float BombAim::SideOf(vec3 along, vec3 velocity) const {
    constexpr float clearly = 1; // metres a second, and metres
    if (chase->ThrowsToHisFeet()) {
        const vec3 here = object().position(), beside = along * besideFeet;
        const float deeper = chase->DropAt(here + beside) - chase->DropAt(here - beside);
        if (std::abs(deeper) > clearly) return -deeper;
    }
    const float side = glm::dot(velocity, along);
    return std::abs(side) < clearly ? glm::dot(object().forward(), along) : side;
}

// To a wall; none towards an edge, nor over a low wall to one: down an old shaft it would burst out of sight.
float BombAim::RoomTo(vec3 way, float most) const {
    constexpr float step = 0.4f; // metres; no more than this deeper, or nobody can stand there
    const vec3 hand = thrower->Hand();
    float room = 0, before = chase->DropAt(hand);
    vec3 wall;
    for (float far = step; far < most; far += step) {
        const float drop = chase->DropAt(hand + way * far);
        if (drop - std::exchange(before, drop) > step) return 0;
    }
    return ground && ground->field().ray(hand, way, most, room, wall) ? room : most;
}

} // namespace BombMode::Character::Movement
