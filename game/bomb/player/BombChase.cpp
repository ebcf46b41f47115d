#include "game/bomb/player/BombChase.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "game/bomb/player/BombController.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/ReturnToSurfaceController.h"

namespace BombMode::Character::Movement {

using DiggerMode::Character::Movement::Leap;

namespace {
constexpr float deepest = 400; // metres
}

DESCRIBE(BombChase) {}

void BombChase::onCreate() {
    thrower = get<BombController>();
    motor = get<DiggerMode::Character::Movement::DiggerCharacterMotor>();
    ground = World::find<TerrainRuntime>(true);
    thrower->OnExplosionPerformed.add(this, &Self::GoAfter);
    get<DiggerMode::Character::Management::ReturnToSurfaceController>()->OnReturnedToSurface.add(this, [this] {
        wasTooFar = false;
        staysUntil = gameClock.time + thrower->ExplosionDelay();
    });
}

float BombChase::DropAt(vec3 place) const {
    float depth = 0;
    vec3 slope;
    if (thrower->IsInEarth(place)) return 0;
    if (ground && ground->field().ray(place, -axisUp, deepest, depth, slope)) return depth;
    const CastHit hall = Physics::castRay(place, -axisUp, deepest, Layers::mask({"Ground"}), &object());
    return hall ? hall.distance : deepest;
}

void BombChase::GoAfter(vec3 bomb) {
    const vec3 here = object().position(), soles = here - axisUp * 0.5f;
    const bool isBelow = soles.y - bomb.y > (thrower->IsInHole() ? 0.9f : 1.1f);
    wasTooFar = thrower->IsInHole() && glm::distance(here, bomb) > thrower->HoleRadius();
    if (gameClock.time < staysUntil || !motor->IsGrounded() || motor->LastMoveDirection() != vec3(0)) return;
    if (isBelow) {
        const float drop = DropAt(bomb);
        if (drop < deepest) wasTooFar = !LeapsTo(bomb, drop);
    } else if (thrower->IsInHole()) {
        if (!wasTooFar) LeapOver(bomb);
    } else {
        FlyUp();
    }
}

// It has taken the ground from under his feet: he flies among all that it throws up before he falls into its crater.
void BombChase::FlyUp() {
    constexpr float clearly = 1.5f, soles = 0.5f; // metres
    const vec3 here = object().position();
    const float drop = DropAt(here);
    if (drop < clearly || drop >= deepest) return;
    const Leap up{.from = here, .to = here - axisUp * (drop - soles), .rise = 3.5f, .seconds = 1.1f + 0.08f * drop};
    if (up.IsFree(object())) motor->Begin(up);
}

// From one side of his hole to the other, so that no two throws look alike; less far where the field ends.
void BombChase::LeapOver(vec3 bomb) {
    constexpr float beside = 0.5f; // metres
    const vec3 here = object().position(), way = (bomb - here) * vec3(1, 0, 1);
    if (glm::length(way) < beside) return;
    for (const float far : {1.f, 0.6f, 0.3f}) {
        const vec3 there = bomb + way * far;
        const float drop = DropAt(there);
        if (drop >= deepest) continue;
        const vec3 floor = there - axisUp * (drop - 0.5f);
        const Leap leap{
            .from = here, .to = floor, .rise = 1, .seconds = 0.4f + 0.08f * (here.y - floor.y), .isBackwards = true};
        if (leap.IsFree(object())) return motor->Begin(leap);
    }
}

// Where the arc isn't free he leaps from his ledge or the lawn, and falls.
bool BombChase::LeapsTo(vec3 bomb, float drop) {
    constexpr vec3 body{0.5f, 0, 0.5f}; // metres: wider than a bomb, he would strike the field's side
    const Bounds field = ground->field().open();
    const vec3 inside = glm::clamp(bomb, field.min + body, field.max - body);
    bomb = {inside.x, bomb.y, inside.z}; // the hall lies below the field
    const vec3 here = object().position(), floor = bomb - axisUp * (drop - 0.5f);
    const Leap leap{.from = here, .to = floor, .rise = 1.7f, .seconds = 0.5f + 0.08f * (here.y - floor.y)};
    const float farthest = thrower->IsInHole() ? 2 : 7; // metres; holes have roofs
    const vec3 way = (bomb - here) * vec3(1, 0, 1);
    const float length = std::min(glm::length(way), farthest);
    const Leap hop{
        .from = here, .to = here + normalized(way) * length, .rise = 0.15f * length, .seconds = 0.2f + 0.075f * length};
    const Leap* free = leap.IsFree(object()) ? &leap : hop.IsFree(object()) && DropAt(hop.to) > 1 ? &hop : nullptr;
    if (free) motor->Begin(*free);
    return free;
}

} // namespace BombMode::Character::Movement
