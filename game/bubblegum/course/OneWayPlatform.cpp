/*
 * Entering the trigger turns off collisions between a body on a passable layer and the solid
 * collider, and leaving turns them on again, so the same body can then land on top. A player who
 * enters while rising is also checked for whether his jump ends too low, which plays the bump and
 * fires onRefused. Landing only squashes the visual.
 */
#include "game/bubblegum/course/OneWayPlatform.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/tween/TweenSteps.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(OneWayPlatform) {
    NEEDED(passableLayer, platformCollider, visual)
    FIELDS(onRefused)
}

void OneWayPlatform::onCreate() { Impact::expect("bump"); }

void OneWayPlatform::LetThrough(Ref<Collider> other, bool through) {
    if (passableLayer.has(other->object().layer())) Physics::ignoreCollisions(other, platformCollider, through);
}

void OneWayPlatform::onTriggerEnter(Ref<Collider> other) {
    LetThrough(other, true);
    if (other->object().tag() != "Player" || other->body()->velocity().y <= 0) return;
    static int64_t latest = -1; // the ground of an island has several parts, which he reaches at once
    // One value for all platforms: the first to get here in a frame goes on, the others stop.
    if (std::exchange(latest, gameClock.frame) == gameClock.frame) return;
    constexpr float ahead = 0.12f; // seconds: he bursts out of it, or turns round there
    // Rising at 10 metres a second, he is met 1.2 metres further up.
    const vec3 place = other->object().position() + other->body()->velocity() * ahead;
    const auto jumper = other->get<PhysicsCharacterController::CharacterManager>();
    if (!jumper || jumper->HighestPoint() >= object().position().y) return;
    Impact::play("bump", place + axisUp, {.figure = &jumper->Model()});
    onRefused();
}

void OneWayPlatform::onCollisionEnter(Ref<SceneObject> other) {
    if (!passableLayer.has(other->layer())) return;
    // Both scales are absolute, so a landing in mid-squash starts over without adding up.
    Tween::killAll(visual);
    sequence()
        .append(scaleTo(visual, {1.5f, 0.5f, 1.5f}, ANIMATION_DURATION))
        .append(scaleTo(visual, 1, ANIMATION_DURATION))
        .endWith(&object());
}

} // namespace Game::Pelodrin::Platform
