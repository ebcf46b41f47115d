// Moves the body of somebody who digs, throws or flies, whatever it is made of.
#pragma once

namespace DiggerMode::Character::Animation {

class IDiggerAnimator {
public:
    virtual ~IDiggerAnimator() = default;
    virtual void SetSpeed(float speed) = 0;               // 0 stands, 1 runs
    virtual void SetVerticalVelocity(float velocity) = 0; // metres a second
    virtual void SetIsDigging(bool isDigging) = 0;
    virtual void SetIsFlying(bool isFlying) = 0;
    virtual void SetIsFalling(bool isFalling) = 0;
};

} // namespace DiggerMode::Character::Animation
