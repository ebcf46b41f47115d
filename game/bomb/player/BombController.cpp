#include "game/bomb/player/BombController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/Template.h"
#include "game/bomb/player/IBlastRules.h"
#include "game/bomb/player/ThrownBomb.h"
#include "game/bomb/player/Unearthed.h"
#include "game/core/impact/Impact.h"
#include "game/core/pools/SpawnPool.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/RideHome.h"
#include "game/dig/player/body/LayerSense.h"
#include "game/dig/player/dig/GroundBurst.h"
#include "game/dig/scene/CVK_Character.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/moments/Moment.h"

namespace BombMode::Character::Movement {

using DiggerMode::Character::Movement::Leap;

namespace {
constexpr float deepest = 400; // metres
}

DESCRIBE(BombController) {
    FIELDS(explosionRadius, throwSpeed, throwRise, moveBoostScale, maxInheritSpeed, bombSpawnPoint, goesAfterBombs)
    OPERATIONS(DigPower)
}

void BombController::onCreate() {
    motor = get<DiggerMode::Character::Movement::DiggerCharacterMotor>();
    if (!bombSpawnPoint) bombSpawnPoint = &object();
    ground = World::find<TerrainRuntime>(true);
    if (!ground) logError("[BombController] TerrainRuntime not found in Scene. Bombs need it.");
    if (!CVK_Character::IsPlayer(object())) rules = World::find<IBlastRules>(true);
    if (auto wayHome = get<DiggerMode::Character::Management::ReturnToSurfaceController>())
        wayHome->OnReturnedToSurface.add(this, [this] {
            wasTooFar = false;
            isBack = true;
            staysUntil = gameClock.time + explosionDelay;
        });
    Impact::expect("blast");
    if (!rules) GroundBurst::expect();
}

void BombController::onFrame() {
    Ref<EarthCut> earth = EarthCut::present();
    if (!goesAfterBombs || !IsInHole() || !earth || !earth->isWide()) return;
    if (!motor || !motor->IsGrounded() || motor->LastMoveDirection() != vec3(0)) return;
    constexpr float toFace = 0.6f, pace = 8;
    const quat waiting = lookRotation(normalized(StandingDirection() * vec3(1, 0, 1)) + earth->toEye() * toFace);
    object().setRotation(slerp(object().rotation(), waiting, clamp01(pace * gameClock.deltaTime)));
}

void BombController::UpdateBombTemplate(const AssetRef& bomb) {
    bombTemplate = bomb.address.empty() ? nullptr : Template::load(bomb.address);
    if (!bombTemplate) logWarning("[BombController] The bomb's asset reference is invalid: '" + bomb.address + "'");
}

bool BombController::IsInEarth(vec3 place) const {
    return ground && (ground->field().solid(place) || (place.y < 0 && !ground->field().bounds().contains(place)));
}

bool BombController::IsCelebrated() const {
    const auto ride = get<DiggerMode::Character::RideHome>();
    return (ride && ride->IsOn()) || (isBack && Moment::isOn());
}

void BombController::ExecuteBombThrow() {
    if (!CanDig()) return;
    currentState = BombState::ThrowingBomb;
    isBack = false;
    OnDigStart();
    OnThrowAnimationStart();
    OnThrowSoundPlay();
    ThrowBomb({});
    OnBombThrown(); // a rest follows even when there was no bomb
    currentState = BombState::Idle;
    OnBombSequenceComplete();
    OnDigEnd();
}

void BombController::ThrowBomb(vec3) {
    if (!bombTemplate) return logError("[BombController] There is no bomb to throw.");
    const vec3 velocity = InSight(LaunchVelocity()), way = velocity * vec3(1, 0, 1);
    if (goesAfterBombs && way != vec3(0)) object().setRotation(lookRotation(way));
    Ref<SceneObject> bomb = SpawnPool::Spawn(bombTemplate, ThrownFrom(way), noRotation);
    thrown = bomb->get<Bomb::ThrownBomb>();
    thrown->Initialize(explosionDelay, explosionRadius, this);
    bomb->get<RigidBody>()->setVelocity(velocity);
}

std::optional<vec3> BombController::ComingBlast() const {
    return thrown && thrown->IsOf(*this) ? std::optional(thrown->object().position()) : std::nullopt;
}

// In a hole from beside him, where there is room: before his face it would hide him.
vec3 BombController::ThrownFrom(vec3 way) const {
    const vec3 hand = bombSpawnPoint->position();
    if (!goesAfterBombs || !IsInHole() || way == vec3(0)) return hand;
    constexpr float reach = 0.9f, ball = 0.4f; // metres
    for (const vec3 side : {glm::normalize(way), -glm::normalize(way)})
        if (!IsInEarth(hand + side * (reach + ball))) return hand + side * reach;
    return hand;
}

// Below ground he throws along the earth that is cut open, at least beside himself: there one sees the bomb. Who runs
// across the picture throws no further than it reaches.
vec3 BombController::InSight(vec3 velocity) const {
    if (!goesAfterBombs) return velocity;
    const Ref<EarthCut> earth = EarthCut::present();
    if (!earth || !earth->isWide()) {
        const Ref<Camera> eye = Camera::main();
        const bool runs = motor && motor->LastMoveDirection() != vec3(0);
        if (!eye || !runs || !ground || !ground->field().covers(object().position())) return velocity;
        constexpr float most = 5, nearer = 2; // metres a second: across the picture, and towards the eye
        const vec3 aside = normalized(eye->object().right() * vec3(1, 0, 1)), ahead = glm::cross(aside, axisUp);
        const float across = glm::dot(velocity, aside), away = glm::dot(velocity, ahead);
        return velocity + aside * (glm::clamp(across, -most, most) - across) + ahead * (std::max(away, -nearer) - away);
    }
    constexpr float least = 1; // metres a second
    const vec3 along = glm::cross(axisUp, earth->toEye());
    const float side = glm::dot(velocity, along);
    float sign = std::abs(side) < least ? glm::dot(object().forward(), along) : side;
    if (wasTooFar) {              // not over the same edge again
        constexpr float same = 1; // metres
        const vec3 here = object().position(), beside = along * besideFeet;
        const float deeper = DropAt(here + beside) - DropAt(here - beside);
        if (std::abs(deeper) > same) sign = -deeper;
    }
    // No harder than the hole is wide, and not against a wall beside him: there the bomb would hang in the air.
    constexpr float ball = 0.4f, flight = 0.45f; // metres, seconds
    const auto roomTo = [&](vec3 way) {
        float room = 0;
        vec3 wall;
        const float most = std::max(std::abs(side), least) * flight + ball;
        return ground && ground->field().ray(bombSpawnPoint->position(), way, most, room, wall) ? room : most;
    };
    vec3 way = along * std::copysign(1.f, sign);
    if (!wasTooFar && roomTo(way) < besideFeet && roomTo(-way) > besideFeet) way = -way;
    return way * std::max((roomTo(way) - ball) / flight, least) + axisUp * velocity.y;
}

vec3 BombController::LaunchVelocity() const {
    const vec3 going = motor ? motor->LastMoveDirection() : vec3(0);
    constexpr float rest = 0.8f; // seconds that it lies at his feet before it bursts
    if (going != vec3(0)) return VelocityTowards(going);
    if (wasTooFar) return Physics::gravity * (std::min(0.f, rest - explosionDelay) / 2);
    return VelocityTowards(StandingDirection());
}

vec3 BombController::VelocityTowards(vec3 ahead) const {
    const vec3 going = motor ? motor->LastMoveDirection() : vec3(0);
    const float own = motor ? std::min(motor->CurrentMoveSpeed(), maxInheritSpeed) : 0;
    const vec3 way = normalized(vec3(ahead.x, 0, ahead.z)) + axisUp * throwRise;
    return going * own + glm::normalize(way) * (throwSpeed + own * moveBoostScale);
}

// Ahead, but always into the field. In a hole he throws along the earth that is cut open, where one sees the blast, and
// never up to the field's end.
vec3 BombController::StandingDirection() const {
    const vec3 here = object().position();
    vec3 ahead = object().forward();
    if (!goesAfterBombs || !ground) return ahead;
    if (!ground->field().covers(here)) return ground->field().bounds().center() - here;
    if (Ref<EarthCut> earth = EarthCut::present(); earth && earth->isOpen()) {
        const vec3 along = glm::cross(axisUp, earth->toEye());
        ahead = glm::dot(along, ahead) < 0 ? -along : along;
    }
    if (!IsInHole())
        return ground->field().covers(ExpectedBlast(ahead)) ? ahead : ground->field().bounds().center() - here;
    return ground->field().covers(here + ahead * 2.f * BlastRadius()) ? ahead : -ahead;
}

void BombController::SetDigParameters(TerrainBrush brush, float size, float opacity) {
    currentBrush = brush;
    explosionRadius = std::max(0.1f, size);
    bombOpacity = clamp01(opacity);
}

void BombController::PerformExplosion(vec3 position) {
    const float radius = BlastRadius();
    if (!ground || (rules && !rules->MayOpen(position, radius))) return;
    const vec3 below = position - axisUp * (radius / 2);
    const GroundKind kind = ground->field().groundAt(below);
    ground->modify({.position = position, .brush = currentBrush, .opacity = bombOpacity, .size = radius});
    TerrainRenderer::burn(position, radius);
    rules ? rules->HasOpened(position, radius) : ThrowUp(kind, below);
    OnExplosionPerformed(position);
    if (goesAfterBombs) GoAfter(position);
}

// Each ground flies and sounds in its own way, and shakes more the deeper it lies.
void BombController::ThrowUp(GroundKind kind, vec3 place) const {
    constexpr float twiceAsStrong = 60; // metres
    constexpr float underTheBoom = 0.75f;
    const float depth = std::max(0.f, -place.y);
    auto layers = get<DiggerMode::Character::LayerSense>();
    GroundBurst::play(kind, place,
                      {.strength = 1 + depth / twiceAsStrong,
                       .loudness = underTheBoom,
                       .sound = layers ? layers->StrikeSoundAt(depth) : nullptr});
    constexpr float plain = 3; // metres that a plain bomb reaches
    Unearthed::play(place, BlastRadius() / plain);
}

float BombController::BlastRadius() const {
    return explosionRadius * float(DigMode_Static::MapDigSizeMultiplier.value());
}

vec3 BombController::ExpectedBlast(vec3 ahead) const {
    const vec3 velocity = VelocityTowards(ahead), hand = bombSpawnPoint->position();
    const float height = hand.y - object().position().y + 0.5f, fall = -Physics::gravity.y;
    const float flight = (velocity.y + std::sqrt(velocity.y * velocity.y + 2 * fall * height)) / fall;
    return hand + vec3(velocity.x, 0, velocity.z) * flight - axisUp * height;
}

float BombController::DropAt(vec3 place) const {
    float depth = 0;
    vec3 slope;
    if (IsInEarth(place)) return 0;
    return ground && ground->field().ray(place, -axisUp, deepest, depth, slope) ? depth : deepest;
}

void BombController::GoAfter(vec3 bomb) {
    const float radius = BlastRadius();
    const vec3 here = object().position(), soles = here - axisUp * 0.5f;
    const bool isBelow = soles.y - bomb.y > (IsInHole() ? 0.9f : 2.5f);
    wasTooFar = IsInHole() && glm::distance(here, bomb) > radius;
    if (!isBelow || gameClock.time < staysUntil) return;
    if (!motor || !motor->IsGrounded() || motor->LastMoveDirection() != vec3(0)) return;
    const float drop = DropAt(bomb);
    if (drop >= deepest) return;
    const vec3 floor = bomb - axisUp * (drop - 0.5f);
    const Leap leap{.from = here, .to = floor, .rise = 1.7f, .seconds = 0.5f + 0.08f * (here.y - floor.y)};
    // Where the arc isn't free he hops off his ledge, and falls.
    const vec3 way = (bomb - here) * vec3(1, 0, 1);
    const Leap hop{
        .from = here, .to = here + normalized(way) * std::min(glm::length(way), 2.f), .rise = 0.3f, .seconds = 0.35f};
    const Leap* free = leap.IsFree(object()) ? &leap : hop.IsFree(object()) && DropAt(hop.to) > 1 ? &hop : nullptr;
    wasTooFar = !free;
    if (free) motor->Begin(*free);
}

} // namespace BombMode::Character::Movement
