// The air that rushes past whoever is thrown up high, and falls again.
#pragma once
#include "game/hub/walking/RushingAir.h"

namespace Game::Pelodrin::PhysicsCharacterController {

class JumpWind : public RushingAir {
    COMPONENT(JumpWind, RushingAir)
    void onStep(float dt) override;
    bool IsStill() const override;

    Ref<SceneObject> upRush, downRush; // seen only while he is fast
    float seenFrom = 20;               // metres a second
};

} // namespace Game::Pelodrin::PhysicsCharacterController
