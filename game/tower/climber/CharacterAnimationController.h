// The figure's animation machine, for those who know only what a climber does.
#pragma once
#include "engine/animation/Animator.h"

namespace RiridAzaDuvu::Character::Animation {

class ICharacterAnimator {
public:
    virtual ~ICharacterAnimator() = default;
    virtual void SetSpeed(float speed) = 0; // 0 stands, 1 runs
    virtual void SetIsJumping(bool isJumping) = 0;
    virtual void SetVerticalVelocity(float velocity) = 0; // metres a second
    virtual void SetIsClimbing(bool isClimbing) = 0;
    virtual void SetClimbSpeed(float speed) = 0; // of arms and legs: 1 as the clip has it
    virtual void SetNearGround(bool isNear) = 0; // the end of a fall is in sight
    virtual void TriggerAnimation(const std::string& trigger) = 0;
    virtual bool IsAnimationPlaying(const std::string& state, int layer) = 0;
    virtual float GetCurrentAnimationLength(int layer) = 0; // seconds
};

class CharacterAnimationController : public Component, public ICharacterAnimator {
    COMPONENT(CharacterAnimationController, Component)
public:
    bool IsInitialized() const { return animator && animator->machine(); }
    void SetSpeed(float speed) override { Write("Speed", lastSpeed, speed); }
    void SetIsJumping(bool isJumping) override { Write("IsJumping", lastIsJumping, isJumping); }
    void SetVerticalVelocity(float velocity) override { Write("VelocityZ", lastVerticalVelocity, velocity); }
    void SetIsClimbing(bool isClimbing) override { Write("IsClimbing", lastIsClimbing, isClimbing); }
    void SetClimbSpeed(float speed) override { Write("ClimbSpeed", lastClimbSpeed, speed); }
    void SetNearGround(bool isNear) override { Write("NearGround", lastNearGround, isNear); }
    void TriggerAnimation(const std::string& trigger) override;
    bool IsAnimationPlaying(const std::string& state, int layer) override;
    float GetCurrentAnimationLength(int layer) override;

    // Given, and not called by the game yet
    float GetCurrentAnimationTime(int layer); // 1 when its clip has played once
    bool IsInTransition(int layer);
    // Whatever was written last.
    void ForceUpdateParameters(float speed, float verticalVelocity, bool isJumping, bool isClimbing, float climbSpeed);
    void ForceUpdateParametersWithNearGround(float speed, float verticalVelocity, bool isJumping, bool isClimbing,
                                             float climbSpeed, bool nearGround);
    void ResetCachedValues();
    void ManualResetCachedValues() { ResetCachedValues(); }
    // Speed, vertical velocity, jumping, climbing, climb speed; and near the ground.
    std::tuple<float, float, bool, bool, float> GetCurrentParameters();
    std::tuple<float, float, bool, bool, float, bool> GetCurrentParametersWithNearGround();
    static std::vector<std::string> GetRequiredParameters(); // that a climber's machine knows

private:
    void onCreate() override;
    // Once, until it changes.
    template<class V> void Write(AnimationName parameter, std::optional<V>& last, V value) {
        if (!IsInitialized() || (enableParameterCaching && last == value)) return;
        last = value;
        if constexpr (std::is_same_v<V, bool>)
            animator->setBool(parameter, value);
        else
            animator->setFloat(parameter, value);
    }

    bool enableParameterCaching = true;

    Ref<Animator> animator; // the first one here or below when not given
    std::optional<float> lastSpeed, lastVerticalVelocity, lastClimbSpeed;
    std::optional<bool> lastIsJumping, lastIsClimbing, lastNearGround;
};

} // namespace RiridAzaDuvu::Character::Animation
