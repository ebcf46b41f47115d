#include "game/bomb/player/BombController.h"

#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Template.h"
#include "game/bomb/player/ThrownBomb.h"
#include "game/core/impact/Impact.h"
#include "game/core/pools/SpawnPool.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace BombMode::Character::Movement {

DESCRIBE(BombController) {
    FIELDS(explosionRadius, throwSpeed, throwRise, moveBoostScale, maxInheritSpeed, bombSpawnPoint)
    OPERATIONS(DigPower)
}

void BombController::onCreate() {
    motor = get<DiggerMode::Character::Movement::DiggerCharacterMotor>();
    if (!bombSpawnPoint) bombSpawnPoint = &object();
    ground = World::find<TerrainRuntime>(true);
    if (!ground) logError("[BombController] TerrainRuntime not found in Scene. Bombs need it.");
    Impact::expect("blast");
}

void BombController::UpdateBombConfig(const Bomb::BombConfig& bomb) {
    explosionDelay = bomb.ExplosionDelay;
    bombTemplate = Template::load(bomb.AssetReference.address);
}

GroundKind BombController::GroundAt(vec3 place) const {
    return ground ? ground->field().groundAt(place) : GroundKind::Topsoil;
}

void BombController::ExecuteDigSequence() {
    if (!CanDig()) return;
    isThrowing = true;
    OnDigAnimationStart();
    OnDigSoundPlay();
    ThrowBomb();
    OnActualDigPerformed(); // a rest follows even when there was no bomb
    isThrowing = false;
    OnDigSequenceComplete();
}

void BombController::ThrowBomb() {
    if (!bombTemplate) return logError("[BombController] There is no bomb to throw.");
    Ref<SceneObject> bomb = SpawnPool::Spawn(bombTemplate, bombSpawnPoint->position(), noRotation);
    bomb->get<Bomb::ThrownBomb>()->Initialize(explosionDelay, explosionRadius, this, LaunchVelocity());
}

vec3 BombController::LaunchVelocity() const {
    const vec3 going = motor ? motor->LastMoveDirection() : vec3(0);
    constexpr float rest = 0.35f; // seconds that it lies at his feet before it bursts
    if (going == vec3(0) && wasTooFar) return Physics::gravity * (std::min(0.f, rest - explosionDelay) / 2);
    const vec3 ahead = going == vec3(0) ? object().forward() : going;
    const float own = motor ? std::min(motor->CurrentMoveSpeed(), maxInheritSpeed) : 0;
    const vec3 way = normalized(vec3(ahead.x, 0, ahead.z)) + axisUp * throwRise;
    return going * own + glm::normalize(way) * (throwSpeed + own * moveBoostScale);
}

void BombController::PerformDig(vec3 position) {
    if (!ground) return;
    const float radius = explosionRadius * float(DigMode_Static::MapDigSizeMultiplier.value());
    ground->modify({.position = position, .size = radius});
    TerrainRenderer::burn(position, radius);
    const vec3 here = object().position();
    wasTooFar = here.y < -0.5f && glm::distance(here, position) > radius;
    OnDigPerformed(position);
}

} // namespace BombMode::Character::Movement
