/*
 * Throws bombs and turns their bursts into holes. ExecuteBombThrow does a whole throw within one
 * call: it aims, spawns a bomb, hands it the delay, the radius and this controller, and sets its
 * velocity. PerformExplosion then opens the ground for a burst, unless the rules refuse or a
 * celebration is on, and tells the listeners. A bomb template has to be loaded before the first
 * throw. Where a BombAim is present it decides the flight, otherwise LaunchVelocity does.
 */
#include "game/bomb/player/BombController.h"

#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/Template.h"
#include "game/bomb/bombs/Bombs.h"
#include "game/bomb/player/BombAim.h"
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
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/moments/Moment.h"

namespace BombMode::Character::Movement {

DESCRIBE(BombController) {
    FIELDS(explosionRadius, bombOpacity, throwSpeed, explosionDelay, throwDirection, bombSpawnPoint, useMoveDirection,
           inheritVelocityFactor, moveBoostScale, ignoreVerticalInherit, maxInheritSpeed)
    OPERATIONS(DigPower, ExecuteBombThrow, SetExplosionRadius, SetThrowSpeed, SetExplosionDelay,
               TriggerDigAnimationOnly, StartDigging, StopDigging, ExecuteDigSequence)
    d.field<TerrainBrush>("defaultBrush", &Self::currentBrush);
    d.ignored("motor", "editAsynchronously"); // the one beside it; and one edit makes the hole
}

void BombController::onCreate() {
    motor = get<DiggerMode::Character::Movement::DiggerCharacterMotor>();
    aim = get<BombAim>();
    if (!bombSpawnPoint) bombSpawnPoint = &object();
    ground = World::find<TerrainRuntime>(true);
    if (!ground) logError("[BombController] TerrainRuntime not found in Scene. Bombs need it.");
    // The player gets no rules, so nobody refuses his blasts and they end in ThrowUp.
    if (!CVK_Character::IsPlayer(object())) rules = World::find<IBlastRules>(true);
    if (auto wayHome = get<DiggerMode::Character::Management::ReturnToSurfaceController>())
        wayHome->OnReturnedToSurface.add(this, [this] { isBack = true; });
    Impact::expect("blast");
    if (!rules) GroundBurst::expect();
}

void BombController::UpdateBombConfig(const Bomb::BombConfig& bomb) {
    explosionDelay = bomb.ExplosionDelay;
    flames = bomb.Flames;
}

void BombController::UpdateBombTemplate(const AssetRef& bomb) {
    const Ref<Template> before = bombTemplate;
    bombTemplate = bomb.address.empty() ? nullptr : Template::load(bomb.address);
    // True only when one kind replaces another: the first template ever loaded doesn't count, and
    // the next throw clears it.
    isFirstOfKind = before && bombTemplate != before;
    if (!bombTemplate) logWarning("[BombController] The bomb's asset reference is invalid: '" + bomb.address + "'");
}

bool BombController::IsInEarth(vec3 place) const {
    // Below 0 all that lies outside the field's open bounds counts as earth too, though the field
    // itself has nothing solid there.
    return ground && (ground->field().solid(place) || (place.y < 0 && !ground->field().open().contains(place)));
}

bool BombController::IsCelebrated() const {
    const auto ride = get<DiggerMode::Character::RideHome>();
    return (ride && ride->IsOn()) || (isBack && Moment::isOn());
}

void BombController::ExecuteBombThrow() {
    if (!CanDig()) return;
    constexpr float andNext = 4.5f; // seconds from one throw to the next, and a breath
    if (aim) Tutorial_Arrow_Manager::SetBusy(andNext);
    currentState = BombState::ThrowingBomb;
    OnDigStart();
    OnThrowAnimationStart();
    ThrowBomb({});
    OnBombThrown(); // a rest follows even when there was no bomb
    // Idle comes before the end is announced, so that whoever is told and asks for the state finds
    // the throw over.
    currentState = BombState::Idle;
    OnBombSequenceComplete();
    OnDigEnd();
}

void BombController::ThrowBomb(vec3) {
    if (!bombTemplate) return logError("[BombController] There is no bomb to throw.");
    // Taken before he turns, since the aim reads which way he faces. A throw straight up has no
    // level part and leaves him as he stands.
    const vec3 velocity = aim ? aim->Velocity() : LaunchVelocity(Ahead()), way = velocity * vec3(1, 0, 1);
    if (aim && way != vec3(0)) object().setRotation(lookRotation(way));
    Ref<SceneObject> bomb = SpawnPool::Spawn(bombTemplate, aim ? aim->From(way) : Hand(), noRotation);
    thrown = bomb->get<Bomb::ThrownBomb>();
    thrown->Initialize(explosionDelay, explosionRadius, this);
    isFirstOfKind = isBack = false;
    bomb->get<RigidBody>()->setVelocity(velocity);
}

std::optional<vec3> BombController::ComingBlast() const {
    return thrown && thrown->IsOf(*this) ? std::optional(thrown->object().position()) : std::nullopt;
}

vec3 BombController::Ahead() const {
    const vec3 going = useMoveDirection && motor ? motor->LastMoveDirection() : vec3(0);
    return going != vec3(0) ? going : object().forward();
}

vec3 BombController::LaunchVelocity(vec3 ahead) const {
    vec3 own = motor ? motor->LastMoveDirection() * motor->CurrentMoveSpeed() : vec3(0);
    if (ignoreVerticalInherit) own.y = 0;
    // His own speed is capped before it is used twice. At 6 metres a second with a cap of 4, a
    // factor of 0.5, a boost scale of 0.25 and a throw speed of 8, he adds 2 along his way and the
    // throw itself has 8 + 1 = 9.
    own = normalized(own) * std::min(glm::length(own), maxInheritSpeed);
    const vec3 way = normalized(vec3(ahead.x, 0, ahead.z)) + axisUp * throwDirection.y;
    return own * inheritVelocityFactor + normalized(way) * (throwSpeed + glm::length(own) * moveBoostScale);
}

vec3 BombController::IntoField(vec3 place) const {
    if (!ground) return vec3(0);
    constexpr float lawn = 0.5f; // metres of it that stay before the fence
    const Bounds field = ground->field().open();
    // Half the field at most, or the lower bound of the clamp would pass the upper one. With a
    // radius of 2 the room is 2.5, so a place 1 metre inside the edge is moved 1.5 inwards; in a
    // field narrower than 5 it goes to the middle.
    const vec3 room = glm::min(vec3(HoleRadius() + lawn), field.size() * 0.5f);
    return (glm::clamp(place, field.min + room, field.max - room) - place) * vec3(1, 0, 1);
}

// Who runs would throw out of the picture. Wider blasts are seen from further off.
float BombController::AirDrag() const {
    const float size = HoleRadius() / plainBomb;
    return 0.02f / (size * size);
}

void BombController::SetDigParameters(TerrainBrush brush, float size, float opacity) {
    currentBrush = brush;
    explosionRadius = std::max(0.1f, size);
    bombOpacity = clamp01(opacity);
}

void BombController::PerformExplosion(vec3 position) {
    const float radius = HoleRadius();
    // A refused blast ends here without the event, unlike a celebrated one.
    if (!ground || (rules && !rules->MayOpen(position, radius))) return;
    if (IsCelebrated()) return OnExplosionPerformed(position); // paid, but no hole in the hall's floor
    const vec3 below = position - axisUp * (radius / 2);
    // Asked before the edit, which takes away the very ground that ThrowUp needs to know.
    const GroundKind kind = ground->field().groundAt(below);
    ground->modify({.position = position, .brush = currentBrush, .opacity = bombOpacity, .size = radius});
    TerrainRenderer::burn(position, radius, flames);
    rules ? rules->HasOpened(position, radius) : ThrowUp(kind, below);
    OnExplosionPerformed(position);
}

// Each ground flies and sounds in its own way, and shakes more the deeper it lies.
void BombController::ThrowUp(GroundKind kind, vec3 place) const {
    constexpr float twiceAsStrong = 60; // metres
    constexpr float underTheBoom = 0.75f;
    // Above 0 there is no depth: strength is 1 there, 1.5 at 30 metres and 2 at 60.
    const float depth = std::max(0.f, -place.y);
    auto layers = get<DiggerMode::Character::LayerSense>();
    GroundBurst::play(kind, place,
                      {.strength = 1 + depth / twiceAsStrong,
                       .loudness = underTheBoom,
                       .sound = layers ? layers->StrikeSoundAt(depth) : nullptr});
    Unearthed::play(place, HoleRadius() / plainBomb);
}

vec3 BombController::ExpectedBlast(vec3 ahead) const {
    const vec3 velocity = LaunchVelocity(ahead), hand = Hand();
    const float height = hand.y - object().position().y + 0.5f, fall = -Physics::gravity.y;
    // The later root of the fall from the hand to the level of his soles, as if the ground were
    // flat. Rising at 5 from a height of 1.2 under a gravity of 10 takes (5 + 7) / 10 = 1.2
    // seconds.
    const float flight = (velocity.y + std::sqrt(velocity.y * velocity.y + 2 * fall * height)) / fall;
    const vec3 level = velocity * vec3(1, 0, 1);
    const float speed = std::max(glm::length(level), 0.01f), drag = AirDrag();
    // The way under a drag that slows by drag times the cube of the speed. At 10 metres a second,
    // a drag of 0.02 and 1.2 seconds it is about 7 metres instead of 12. The least speed above
    // keeps the divisions finite when he throws straight up.
    const float way = (std::sqrt(1 / (speed * speed) + 2 * drag * flight) - 1 / speed) / drag;
    return hand + level / speed * way - axisUp * height;
}
} // namespace BombMode::Character::Movement
