// Jumped through from below, and stood on. Its trigger lies below the solid's top: who touches it is on his way up.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/SceneEvent.h"

namespace Game::Pelodrin::Platform {

class OneWayPlatform : public Component, public TriggerListener, public CollisionListener {
    COMPONENT(OneWayPlatform, Component)
    static constexpr float ANIMATION_DURATION = 0.15f; // seconds

    void onCreate() override;
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override { LetThrough(other, false); }
    void onCollisionEnter(Ref<SceneObject> other) override;
    void LetThrough(Ref<Collider> other, bool through);

    LayerMask passableLayer; // who may pass
    Ref<Collider> platformCollider;
    SceneEvent onRefused;    // the player bumps against it from below, and won't get on top
    Ref<SceneObject> visual; // gives way under who lands; ends with a scale of 1
};

} // namespace Game::Pelodrin::Platform
