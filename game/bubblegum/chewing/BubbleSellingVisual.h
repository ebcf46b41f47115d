// The balloon bursts when its bubbles are sold.
#pragma once
#include "engine/render/world/ParticleEffect.h"
#include "game/bubblegum/character/CameraShake.h"

namespace Game::Pelodrin::Selling {

class BubbleSellingVisual : public Component {
    COMPONENT(BubbleSellingVisual, Component)
public:
    void ShowBubblePopEffect(); // as large as the balloon was
    void Shake(int64_t bubblesCount);

private:
    Ref<SceneObject> bubbleEffectParent; // holds the effect
    Ref<ParticleEffect> bubblePopEffect;
    Ref<SceneObject> bubbleParent; // holds the balloon
    Ref<PhysicsCharacterController::CameraShake> cameraShake;
};

} // namespace Game::Pelodrin::Selling
