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
    void onCreate() override;
    void onDisable() override;
    void onFrame() override;
    float WishedSpeed() const;
    bool IsCurrentlyFlying() const; // or rises fast for another reason
    bool IsCurrentlyFalling() const;

    float smoothTime = 0.1f;                                          // seconds
    float flyingVelocityThreshold = 1, fallingVelocityThreshold = -1; // metres a second

    Ref<DiggerAnimationController> diggerAnimator;
    Ref<Movement::IDiggerInputProvider> inputProvider;
    Ref<Movement::DiggerCharacterMotor> characterMotor;
    Ref<Movement::FlyController> flyController;
    Ref<Movement::DigCooldownSystem> rest;
    vec2 motion{0}, change{0}; // part of the full speed, and metres a second upwards; and how fast these two change
};

} // namespace Animation
} // namespace DiggerMode::Character
