// Shows who flies high where he is going to land.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::PhysicsCharacterController {
class CharacterManager;
}

namespace Game::Pelodrin::FallingRay {

class JumpRaycaster : public Component {
    COMPONENT(JumpRaycaster, Component)
public:
    bool IsGrounded() const;

private:
    static constexpr float TARGET_OFFSET = 0.1f; // metres that the mark hovers

    void onFirstFrame() override { Show(false); }
    void onFrame() override;
    void Show(bool visible);

    Ref<PhysicsCharacterController::CharacterManager> characterManager;
    Ref<SceneObject> feetPosition;
    Ref<SceneObject> lineRenderer, markVisual; // a metre of line that begins at its place and goes down; the landing
    float minHeightToCast = 5;                 // of the feet, in the world
    float rayDistance = 100;                   // how far down the mark is where there is nothing to land on
};

} // namespace Game::Pelodrin::FallingRay
