#include "game/bubblegum/course/OneWayPlatform.h"

#include "engine/physics/Physics.h"
#include "engine/tween/TweenSteps.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(OneWayPlatform) { NEEDED(passableLayer, platformCollider, visual) }

void OneWayPlatform::LetThrough(Ref<Collider> other, bool through) {
    if (passableLayer.has(other->object().layer())) Physics::ignoreCollisions(other, platformCollider, through);
}

void OneWayPlatform::onCollisionEnter(Ref<SceneObject> other) {
    if (!passableLayer.has(other->layer())) return;
    Tween::killAll(visual);
    sequence()
        .append(scaleTo(visual, {1.5f, 0.5f, 1.5f}, ANIMATION_DURATION))
        .append(scaleTo(visual, 1, ANIMATION_DURATION))
        .endWith(&object());
}

} // namespace Game::Pelodrin::Platform
