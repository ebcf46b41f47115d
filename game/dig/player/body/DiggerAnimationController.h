// The figure's animation machine, for those who know only what the digger does.
#pragma once
#include "engine/animation/Animator.h"

namespace DiggerMode::Character::Animation {

class DiggerAnimationController : public Component {
    COMPONENT(DiggerAnimationController, Component)
public:
    void SetSpeed(float speed) { Set("Speed", speed); }                      // 0 stands, 1 runs
    void SetVerticalVelocity(float velocity) { Set("VelocityY", velocity); } // metres a second
    void SetIsDigging(bool isDigging) { Switch("IsDigging", isDigging); }
    void SetIsResting(bool isResting) { Switch("IsResting", isResting); }
    void SetIsFlying(bool isFlying) { Switch("IsFlying", isFlying); }
    void SetIsFalling(bool isFalling) { Switch("IsFalling", isFalling); }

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
