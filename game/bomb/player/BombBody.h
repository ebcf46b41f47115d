// What is seen and heard of a thrower's body: all that a digger's does.
#pragma once
#include "game/bomb/player/BombPlayerMovement.h"
#include "game/dig/player/body/DiggerAnimationController.h"
#include "game/dig/player/body/DiggerAnimationIntegrator.h"
#include "game/dig/player/body/DiggerCharacterAudioController.h"

namespace BombMode::Character {
namespace Audio {

class BombCharacterAudioController : public DiggerMode::Character::Audio::DiggerCharacterAudioController {
    COMPONENT(BombCharacterAudioController, DiggerCharacterAudioController)
public:
    void SetBombThrowVolume(float volume) { SetDigVolume(volume); }
};

} // namespace Audio

namespace Animation {

class BombAnimationIntegrator : public DiggerMode::Character::Animation::DiggerAnimationIntegrator {
    COMPONENT(BombAnimationIntegrator, DiggerAnimationIntegrator)
public:
    struct BombStateInfo : StateInfo {
        bool isThrowing;
    };
    bool IsCurrentlyThrowing() const { return BombController() && BombController()->IsDigging(); }
    BombStateInfo GetAnimationStateInfo() const;
    void ForceUpdateAnimations() { ForceUpdateAllParameters(); }

    float SmoothedSpeed() const { return smoothedSpeed; }
    float SmoothedVerticalVelocity() const { return smoothedVerticalVelocity; }
    Ref<DiggerMode::Character::Animation::IDiggerAnimator> Animator() const { return diggerAnimator; }
    Ref<Movement::BombController> BombController() const { return get<Movement::BombController>(); }
    Ref<Movement::BombPlayerMovement> PlayerMovement() const { return get<Movement::BombPlayerMovement>(); }
};

} // namespace Animation
} // namespace BombMode::Character
