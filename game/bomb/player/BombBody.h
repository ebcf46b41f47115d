// What is seen and heard of a thrower's body.
#pragma once
#include "game/bomb/player/BombPlayerMovement.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/body/DiggerAnimationController.h"
#include "game/dig/player/body/DiggerAnimationIntegrator.h"
#include "game/dig/player/body/JetpackSounds.h"

namespace BombMode::Character {
namespace Audio {

// All grounds sound alike under his soles. What content doesn't give isn't heard.
class BombCharacterAudioController : public DiggerMode::Character::Audio::JetpackSounds {
    COMPONENT(BombCharacterAudioController, JetpackSounds)
public:
    // Given, and not called by the game yet
    static int GetRandomIndex(int length, int& lastIndex); // another one than the last, if there is any
    void SetBombThrowVolume(float volume) { bombThrowVolume = clamp01(volume); } // a part of how loud it is made

private:
    void onCreate() override;
    std::string LogName() const override { return "BombAudio"; }

    Ref<AudioConfig> bombThrowSound;
    float bombThrowVolume = 0.8f;
};

} // namespace Audio

namespace Animation {

class BombAnimationIntegrator : public DiggerMode::Character::Animation::DiggerAnimationIntegrator {
    COMPONENT(BombAnimationIntegrator, DiggerAnimationIntegrator)
public:
    // Given, and not called by the game yet
    struct BombStateInfo : StateInfo {
        bool isThrowing;
    };
    bool IsCurrentlyThrowing() const { return BombController() && BombController()->IsDigging(); }
    BombStateInfo GetAnimationStateInfo() const;
    void ForceUpdateAnimations() { ForceUpdateAllParameters(); }
    void SetThrowAnimationBlendTime(float seconds) { throwAnimationBlendTime = std::max(0.f, seconds); }
    float SmoothedSpeed() const { return smoothedSpeed; }
    float SmoothedVerticalVelocity() const { return smoothedVerticalVelocity; }
    Ref<DiggerMode::Character::Animation::IDiggerAnimator> Animator() const { return diggerAnimator; }
    Ref<Movement::BombController> BombController() const { return get<Movement::BombController>(); }
    Ref<Movement::BombPlayerMovement> PlayerMovement() const { return get<Movement::BombPlayerMovement>(); }

private:
    // Its machine takes metres a second, and for a fall whatever isn't on the ground.
    float WishedSpeed() const override { return characterMotor ? characterMotor->CurrentMoveSpeed() : 0; }
    bool IsInFall() const override { return !characterMotor || !characterMotor->IsGrounded(); }

    float throwAnimationBlendTime = 0.1f; // seconds; kept for whoever asks: the machine's own blends are in its file
};

} // namespace Animation
} // namespace BombMode::Character
