// A volume whose middle comes into sight, once, for whoever has come to rest in it: he may look into the empty sky.
#pragma once
#include "engine/physics/Collider.h"

namespace Game::Pelodrin::PhysicsCharacterController {

class CharacterManager;

class HomeSight : public Component, public TriggerListener {
    COMPONENT(HomeSight, Component)
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
    void onFrame() override;

    float patience = 0.9f;    // seconds of rest before it
    float turningTime = 0.3f; // seconds that the eye lags behind

    Ref<CharacterManager> _guest; // who hasn't seen it yet
    float _resting = 0;           // seconds
    float _turning = 0;           // degrees a second
};

} // namespace Game::Pelodrin::PhysicsCharacterController
