#include "game/bomb/player/ThrownBomb.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RangeDetector.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/TerrainRenderer.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/BombEffect.h"
#include "game/core/audio/Bystander.h"
#include "game/core/impact/Impact.h"
#include "game/core/pools/SpawnPool.h"
#include "game/dig/scene/CVK_Character.h"

namespace BombMode::Bomb {

DESCRIBE(ThrownBomb) {
    NEEDED(bombEffect, fuse)
    FIELDS(fuseSound, flashStartWindow, groundDrag, flyingScale)
}

void ThrownBomb::Initialize(float delay, float radius, Ref<Character::Movement::BombController> controller) {
    parentController = controller;
    isLit = true;
    fuse->setActive(true);
    loudness = controller ? Bystander::LoudnessOf(controller->object()) : 1;
    if (loudness == 1) asFuse = AudioManager::Play(fuseSound, true);
    object().setLocalScale(vec3(flyingScale));
    endTime = gameClock.time + delay;
    lastFree = object().position();
    get<RangeDetector>()->setRadius(radius);
    get<Collider>()->setEnabled(true);
    auto body = get<RigidBody>();
    body->setKinematic(false);
    body->setVelocity(vec3(0));
    body->setAngularVelocity(vec3(0));
}

float ThrownBomb::GetRemainingTime() const { return isLit ? float(std::max(0.0, endTime - gameClock.time)) : 0; }

void ThrownBomb::onStep(float dt) {
    if (!isLit) return;
    auto body = get<RigidBody>();
    const Bounds ball = get<Collider>()->bounds();
    if (parentController && parentController->IsInEarth(ball.center())) {
        body->setVelocity(vec3(0));
        return object().setPosition(lastFree);
    }
    lastFree = object().position();
    constexpr float deepest = 400; // metres
    const CastHit floor =
        Physics::castRay(ball.center(), -axisUp, deepest, Layers::mask({"Ground", "Terrain"}), &object());
    if (!floor) return;
    const float way = floor.distance - ball.size().y / 2;
    if (way > ball.size().y / 4) {
        // One that has sunk in a little doesn't see the ground it lies on.
        if (parentController && parentController->IsInEarth(ball.center() - axisUp * ball.size().y)) return;
        return Drop(way, dt);
    }
    StayInSight();
    if (floor.normal.y < 0.6f) return; // down slopes it rolls freely
    const float left = std::exp(-groundDrag * dt);
    body->setVelocity(body->velocity() * vec3(left, 1, left));
}

// Over a deep hole it would burst in the air: in its last second it falls as fast as it has to.
void ThrownBomb::Drop(float way, float dt) {
    constexpr float hurry = 1, lying = 0.25f; // seconds before the blast
    const float left = GetRemainingTime();
    if (left > hurry) return;
    constexpr float mostOfWay = 0.6f; // in one step, or it would fall through the ground
    const float speed = std::min(way / std::max(left - lying, dt), mostOfWay * way / dt);
    auto body = get<RigidBody>();
    vec3 velocity = body->velocity();
    velocity.y = std::min(velocity.y, -speed);
    body->setVelocity(velocity);
}

// Where the earth is cut open, the player's own roll neither out of what he sees of it nor behind its rim.
void ThrownBomb::StayInSight() {
    const Ref<EarthCut> earth = EarthCut::present();
    if (!earth || !earth->isWide() || !parentController || !CVK_Character::IsPlayer(parentController->object())) return;
    constexpr float free = 0.1f, pull = 8; // metres nearer to the eye than he; metres a second for each one more
    constexpr float back = 2;              // metres a second
    const vec3 toEye = earth->toEye(), middle = get<Collider>()->bounds().center();
    const float tooNear = glm::dot(middle - parentController->object().position(), toEye) - free;
    auto body = get<RigidBody>();
    const float speed = glm::dot(body->velocity(), toEye);
    float wish = speed;
    if (tooNear > 0)
        wish = std::min(speed, -pull * tooNear);
    else if (!earth->shows(middle))
        wish = std::max(speed, back);
    body->setVelocity(body->velocity() + toEye * (wish - speed));
}

void ThrownBomb::onFrame() {
    if (!isLit) return;
    if (GetRemainingTime() <= 0) return Explode();
    if (GetRemainingTime() <= flashStartWindow) bombEffect->StartEffect(GetRemainingTime(), loudness);
}

void ThrownBomb::StopFuse() {
    if (asFuse) asFuse->Stop();
    asFuse = nullptr;
}

void ThrownBomb::Explode() {
    if (!std::exchange(isLit, false)) return;
    bombEffect->StopEffect();
    fuse->setActive(false);
    StopFuse();
    const vec3 place = object().position();
    constexpr float plain = 3; // metres that a plain bomb reaches
    Impact::play("blast", place,
                 {.tint = TerrainRenderer::dustAt(place),
                  .size = parentController ? parentController->BlastRadius() / plain : 1,
                  .loudness = loudness});
    auto reach = get<RangeDetector>();
    reach->cast();
    if (parentController && !reach->colliders().empty()) {
        parentController->PerformExplosion(place);
        parentController->OnBombExploded();
    }
    Despawn();
}

void ThrownBomb::Despawn() {
    isLit = false;
    SpawnPool::Despawn(&object());
}

} // namespace BombMode::Bomb
