// Heard when a body bumps into something.
#pragma once
#include "engine/physics/Collider.h"
#include "game/core/audio/AudioConfig.h"

class Clatter : public Component, public CollisionListener {
    COMPONENT(Clatter, Component)
    void onCollisionEnter(Ref<SceneObject> other) override;

    Ref<AudioConfig> _sound;
    double _quietUntil = 0; // it may tumble from face to face
};
