// A pile hovers and turns, hops away when it is taken, and pops up again.
#pragma once
#include "engine/render/world/ParticleEffect.h"
#include "engine/tween/Tween.h"
#include "game/bubblegum/islands/ItemPileGameLogic.h"
#include "game/toolkit/audio/AudioCue.h"

namespace Game::Pelodrin::ItemPiles {

class ItemPileVisual : public Component {
    COMPONENT(ItemPileVisual, Component)
    void onCreate() override;
    void onFirstFrame() override;
    void onDestroy() override;
    void Idle();
    void PlayCollection();
    Task<> WaitForRespawn();

    float bobHeight = 0.5f, bobDuration = 2; // metres, and seconds up or down
    float rotationSpeed = 45;                // degrees a second
    Ref<ParticleEffect> collectionParticles;
    Ref<Jorrin::JorrinFramework::Audio::AudioCue> collectionSound;
    float collectionAnimationDuration = 0.5f, respawnAnimationDuration = 0.5f; // seconds
    Ref<SceneObject> itemVisual; // its size is 1: its parent makes it larger

    Ref<ItemPileGameLogic> _itemPileGameLogic;
    vec3 _originalPosition{0};
    Tween _bobTween, _rotationTween;
};

} // namespace Game::Pelodrin::ItemPiles
