// Tells the figure of whatever skin is worn what its character does. Without a skin nothing happens.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/character/base/CharacterComponent.h"

class AnimationMachine;
class CharacterSkin;

// On an animated model: its clips call it, and whoever wants hears what they say.
class CharacterAnimationEvent : public Component {
    COMPONENT(CharacterAnimationEvent, Component)
public:
    ::Event<std::string> AnimationEvent;
    void OnEvent(std::string evName) { AnimationEvent(evName); }
};

class CharacterAnimator : public CharacterComponent {
    COMPONENT(CharacterAnimator, CharacterComponent)
public:
    Ref<::Animator> Animator() const;
    void SetAnimator(Ref<AnimationMachine> controller); // moves this skin in place of its own one

    void SetJumping(bool isJumping);
    void SetFalling(bool isFalling); // for long
    void SetGrounded(bool isGrounded);
    void SetClimbing(bool isClimbing);
    void SetClimbY(float y);               // metres up the ladder: hands and feet keep to its rungs
    void SetMoveMotionSpeed(float speed);  // how fast legs go, as a factor
    void SetVelocityZ(float z);            // from -1, backwards, to 1: glides there
    void SetCrouching(bool isCrouching);   // takes a moment, from wherever the body is
    void SetUpperBodyWeight(float weight); // of what arms do by themselves

    void PlayGrounded();
    void PlayRevive();
    void PlayWin();
    float PlayClimbUp(); // seconds that it takes; -1 without a figure

    // Given, and not called by the game yet
    Ref<CharacterAnimationEvent> Event() const; // of this skin; none where its clips say nothing
    void SetFlyJetpack(bool isFly) {}           // it flies as it jumps
    float GetVelocityZ() const;                 // how far it has come

private:
    void onCreate() override;
    void onAfterFrame() override;
    void onDestroy() override { _tweenCrouching.kill(); }
    void PutOn(Ref<CharacterSkin> skin);

    Ref<AnimationMachine> _overrideController; // moves all skins, in place of their own

    Tween _tweenCrouching;
    std::optional<float> _velocityZTarget; // none before it was first told
    float _velocityZ = 0;
    float _moveMotionSpeed = 1;
    bool _isClimbing = false, _isJumping = false, _isCrouching = false;
    float _climbY = 0, _climbYShown = 0; // metres, now and in the last frame
};
