// Whoever jumps or is thrown up from an island comes down on it, or on the next one, however he runs on. Only from its
// edge he jumps off.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::PhysicsCharacterController {
class CharacterManager;
}

namespace Game::Pelodrin::Island {

class JumpNet : public Component {
    COMPONENT(JumpNet, Component)
    void onStep(float dt) override;

    Ref<PhysicsCharacterController::CharacterManager> player;
    Ref<SceneObject> net;
    float edge = 13.4f; // begins so far from the middle
    bool _isFromHere = false;
};

} // namespace Game::Pelodrin::Island
