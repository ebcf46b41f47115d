// Lets the body do what the climber does: walk, jump, climb, fall.
#pragma once
#include "engine/animation/Animator.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
class IInputProvider;
} // namespace Movement

namespace Animation {

class CharacterAnimationIntegrator : public Component {
    COMPONENT(CharacterAnimationIntegrator, Component)
    void onCreate() override;
    void onFrame() override;
    float WishedSpeed() const;

    float smoothTime = 0.1f; // seconds

    Ref<Animator> animator; // the first one here or below when not given
    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> climbController;
    Ref<Movement::IInputProvider> inputProvider;
    vec2 motion{0}, change{0}; // part of the full speed, and metres a second upwards; and how fast these two change
};

} // namespace Animation
} // namespace RiridAzaDuvu::Character
