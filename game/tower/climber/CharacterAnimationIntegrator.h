// Lets the body do what the climber does: walk, jump, climb, fall.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
class IInputProvider;
} // namespace Movement

namespace Animation {

class CharacterAnimationStateMachine;
class ICharacterAnimator;

class CharacterAnimationIntegrator : public Component {
    COMPONENT(CharacterAnimationIntegrator, Component)
public:
    void ForceUpdateParameters() { onFrame(); } // now
    void UpdateInputProvider();                 // another one steers him
    void ResetSmoothingValues();
    vec3 GetSmoothedValues() const { return {smoothedSpeed, smoothedVerticalVelocity, smoothedClimbSpeed}; }

    bool IsNearGround() const;
    void ManualTriggerNearGround();
    void ResetNearGround();

    void TriggerAnimation(const std::string& trigger);
    bool IsPlayingAnimation(const std::string& state, int layer);
    float GetCurrentAnimationLength(int layer); // seconds

private:
    void onCreate() override;
    void onFrame() override;
    float WishedSpeed() const;

    float speedSmoothTime = 0.1f, velocitySmoothTime = 0.1f, climbSpeedSmoothTime = 0.05f; // seconds

    Ref<ICharacterAnimator> characterAnimator;
    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> climbController;
    Ref<CharacterAnimationStateMachine> stateMachine;
    Ref<Movement::IInputProvider> inputProvider;
    // Part of the full speed, metres a second upwards, and pace on the ladder; then how fast these change.
    float smoothedSpeed = 0, smoothedVerticalVelocity = 0, smoothedClimbSpeed = 0;
    float speedVelocity = 0, verticalVelocityVelocity = 0, climbSpeedVelocity = 0;
};

} // namespace Animation
} // namespace RiridAzaDuvu::Character
