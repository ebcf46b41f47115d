// The figure's animation machine, for those who know only what the digger does.
#pragma once
#include "engine/animation/Animator.h"
#include "game/dig/player/body/IDiggerAnimator.h"

namespace DiggerMode::Character::Animation {

class DiggerAnimationController : public Component, public IDiggerAnimator {
    COMPONENT(DiggerAnimationController, Component)
public:
    void SetSpeed(float speed) override { Set("Speed", speed); }
    void SetVerticalVelocity(float velocity) override { Set("VelocityY", velocity); }
    void SetIsDigging(bool isDigging) override { Switch("IsDigging", isDigging); }
    void SetIsFlying(bool isFlying) override { Switch("IsFlying", isFlying); }
    void SetIsFalling(bool isFalling) override { Switch("IsFalling", isFalling); }

private:
    void onCreate() override;
    void Set(AnimationName parameter, float value) {
        if (animator) animator->setFloat(parameter, value);
    }
    void Switch(AnimationName parameter, bool on) {
        if (animator) animator->setBool(parameter, on);
    }

    Ref<Animator> animator; // the first one here or below when not given
};

} // namespace DiggerMode::Character::Animation
