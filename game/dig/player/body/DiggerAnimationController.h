// The figure's animation machine, for those who know only what the digger does.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/tween/Tween.h"

namespace DiggerMode::Character::Animation {

class IDiggerAnimator {
public:
    struct Parameters {
        float speed = 0, verticalVelocity = 0;
        bool isFlying = false, isFalling = false;
    };
    virtual ~IDiggerAnimator() = default;
    virtual bool IsInitialized() const = 0;
    virtual void SetSpeed(float speed) = 0;               // 0 stands, 1 runs
    virtual void SetVerticalVelocity(float velocity) = 0; // metres a second
    virtual void SetIsDigging(bool isDigging) = 0;
    virtual void SetIsFlying(bool isFlying) = 0;
    virtual void SetIsFalling(bool isFalling) = 0;
    virtual void TriggerAnimation(const std::string& triggerName) = 0;
    virtual bool IsAnimationPlaying(const std::string& animationName, int layerIndex) const = 0;
    virtual float GetCurrentAnimationLength(int layerIndex) const = 0; // seconds
    virtual void ForceUpdateParameters(float speed, float verticalVelocity, bool isFlying, bool isFalling) = 0;
    virtual Parameters GetCurrentParameters() const = 0;
    virtual float GetCurrentAnimationTime(int layerIndex) const = 0; // 1 when it has played once
    virtual bool IsInTransition(int layerIndex) const = 0;
};

class DiggerAnimationController : public Component, public IDiggerAnimator {
    COMPONENT(DiggerAnimationController, Component)
public:
    struct ParametersWithDigging : Parameters {
        bool isDigging = false;
    };
    bool IsInitialized() const override { return animator && animator->machine(); }
    void SetSpeed(float speed) override { Set("Speed", speed); }
    void SetVerticalVelocity(float velocity) override { Set("VelocityY", velocity); }
    void SetIsDigging(bool isDigging) override { Switch("IsDigging", isDigging); }
    void SetIsLeaning(bool isLeaning) { Switch("IsLeaning", isLeaning); } // on a wall that he walks against
    void SetIsResting(bool isResting);                                    // he spends each rest in another way
    void SetIsFlying(bool isFlying) override { Switch("IsFlying", isFlying); }
    void SetIsFalling(bool isFalling) override { Switch("IsFalling", isFalling); }
    void Cheer();  // for a moment, and each time in another way
    void Fidget(); // likewise

    void ForceUpdateParameters(float speed, float verticalVelocity, bool isFlying, bool isFalling) override;
    void ForceUpdateParameters(float speed, float verticalVelocity, bool isDigging, bool isFlying, bool isFalling);
    void ResetAllParameters() { ForceUpdateParameters(0, 0, false, false, false); }
    Parameters GetCurrentParameters() const override { return GetCurrentParametersWithDigging(); }
    ParametersWithDigging GetCurrentParametersWithDigging() const;

    void TriggerAnimation(const std::string& triggerName) override;
    bool IsAnimationPlaying(const std::string& animationName, int layerIndex) const override;
    float GetCurrentAnimationLength(int layerIndex) const override;
    float GetCurrentAnimationTime(int layerIndex) const override;
    bool IsInTransition(int layerIndex) const override;

private:
    void onCreate() override;
    void Set(AnimationName parameter, float value) {
        if (animator) animator->setFloat(parameter, value);
    }
    void Switch(AnimationName parameter, bool on) {
        if (animator) animator->setBool(parameter, on);
    }

    Ref<Animator> animator; // the first one here or below when not given
    bool rests = false;
    int pause = 0;             // the way in which he does
    int joys = 0, fidgets = 0; // so far
    Tween joy;
};

} // namespace DiggerMode::Character::Animation
