// Lets the body do what the player does: walk, dig, rest, fly, fall.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
namespace Movement {
class DigCooldownSystem;
class DiggerCharacterMotor;
class FlyController;
class IDiggerInputProvider;
} // namespace Movement

namespace Animation {

class DiggerAnimationController;

class DiggerAnimationIntegrator : public Component {
    COMPONENT(DiggerAnimationIntegrator, Component)
public:
    struct StateInfo {
        bool isFlying, isFalling, isGrounded;
        float smoothedVerticalVelocity; // metres a second
    };
    bool IsCurrentlyFlying() const; // or rises fast for another reason
    bool IsCurrentlyFalling() const;
    StateInfo GetAnimationStateInfo() const;
    void ForceUpdateAllParameters(); // without waiting for the next frame

    // Given, and not called by the game yet
    void ResetAnimationStates(); // stands still
    void SetVelocityThresholds(float flying, float falling);
    void SetSmoothingTimes(float speed, float velocity); // seconds

protected:
    // What the animation machine is told.
    virtual float WishedSpeed() const; // part of the full one
    virtual bool IsInFall() const { return IsCurrentlyFalling(); }

    Ref<DiggerAnimationController> diggerAnimator;
    Ref<Movement::DiggerCharacterMotor> characterMotor;
    float smoothedSpeed = 0, smoothedVerticalVelocity = 0; // the latter in metres a second

private:
    void onCreate() override;
    void onDisable() override;
    void onFrame() override { ForceUpdateAllParameters(); }

    float speedSmoothTime = 0.1f, velocitySmoothTime = 0.1f;          // seconds
    float flyingVelocityThreshold = 1, fallingVelocityThreshold = -1; // metres a second

    Ref<Movement::IDiggerInputProvider> inputProvider;
    Ref<Movement::FlyController> flyController;
    Ref<Movement::DigCooldownSystem> rest;
    float speedVelocity = 0, verticalVelocityVelocity = 0; // how fast these two change
};

} // namespace Animation
} // namespace DiggerMode::Character
