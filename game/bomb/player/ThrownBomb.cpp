#include "game/bomb/player/ThrownBomb.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RangeDetector.h"
#include "engine/physics/RigidBody.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/BombEffect.h"
#include "game/core/impact/Impact.h"
#include "game/core/pools/SpawnPool.h"

namespace BombMode::Bomb {

DESCRIBE(ThrownBomb) {
    NEEDED(bombEffect, fuse)
    FIELDS(flashStartWindow, groundDrag, flyingScale)
}

void ThrownBomb::Initialize(float delay, float radius, Ref<Character::Movement::BombController> controller,
                            vec3 velocity) {
    parentController = controller;
    isLit = true;
    fuse->setActive(true);
    object().setLocalScale(vec3(flyingScale));
    endTime = gameClock.time + delay;
    get<RangeDetector>()->setRadius(radius);
    get<Collider>()->setEnabled(true);
    auto body = get<RigidBody>();
    body->setKinematic(false);
    body->setVelocity(velocity);
    body->setAngularVelocity(vec3(0));
}

float ThrownBomb::GetRemainingTime() const { return isLit ? float(std::max(0.0, endTime - gameClock.time)) : 0; }

void ThrownBomb::onStep(float dt) {
    if (!isLit) return;
    const Bounds ball = get<Collider>()->bounds();
    const float reach = ball.size().y * 0.75f;
    const CastHit floor = Physics::castRay(ball.center(), -axisUp, reach, Physics::everything, &object());
    if (!floor || floor.normal.y < 0.6f) return; // down slopes it rolls freely
    auto body = get<RigidBody>();
    const float left = std::exp(-groundDrag * dt);
    body->setVelocity(body->velocity() * vec3(left, 1, left));
}

void ThrownBomb::onFrame() {
    if (!isLit) return;
    if (GetRemainingTime() <= 0) return Explode();
    if (GetRemainingTime() <= flashStartWindow) bombEffect->StartEffect();
}

void ThrownBomb::Explode() {
    if (!std::exchange(isLit, false)) return;
    bombEffect->StopEffect();
    fuse->setActive(false);
    const vec3 place = object().position();
    Impact::play("blast", place,
                 {.tint = parentController ? TerrainRenderer::tintOf(parentController->GroundAt(place)) : Color()});
    auto reach = get<RangeDetector>();
    reach->cast();
    if (parentController && !reach->colliders().empty()) parentController->PerformDig(place);
    SpawnPool::Despawn(&object());
}

} // namespace BombMode::Bomb
