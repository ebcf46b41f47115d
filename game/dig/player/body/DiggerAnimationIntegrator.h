// Lets the body do what the player does: walk, dig, fly, fall.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
namespace Movement {
class DiggerCharacterMotor;
class FlyController;
class IDiggerInputProvider;
} // namespace Movement

namespace Animation {

class DiggerAnimationController;

class DiggerAnimationIntegrator : public Component {
    COMPONENT(DiggerAnimationIntegrator, Component)
    void onCreate() override;
    void onDisable() override;
    void onFrame() override;
    float WishedSpeed() const;
    bool IsCurrentlyFlying() const; // or rises fast for another reason
    bool IsCurrentlyFalling() const;

    float speedSmoothTime = 0.1f, velocitySmoothTime = 0.1f;          // seconds
    float flyingVelocityThreshold = 1, fallingVelocityThreshold = -1; // metres a second

    Ref<DiggerAnimationController> diggerAnimator;
    Ref<Movement::IDiggerInputProvider> inputProvider;
    Ref<Movement::DiggerCharacterMotor> characterMotor;
    Ref<Movement::FlyController> flyController;
    float smoothedSpeed = 0, smoothedVerticalVelocity = 0;
    float speedVelocity = 0, verticalVelocityVelocity = 0; // how fast these two change
};

} // namespace Animation
} // namespace DiggerMode::Character
