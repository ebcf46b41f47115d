// Whether a climber stands or walks, rises, falls or climbs, and since when.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
} // namespace Movement

namespace Animation {

class CharacterAnimationIntegrator;

class CharacterAnimationStateMachine : public Component {
    COMPONENT(CharacterAnimationStateMachine, Component)
public:
    NESTED_ENUM(AnimationState, GroundMovement, Jumping, Falling, Climbing)

    Event<AnimationState, AnimationState> OnStateChanged; // the new one, and the one before
    Event<AnimationState> OnStateEnter, OnStateExit;

    bool IsInState(AnimationState state) const { return currentState == state; }
    bool IsAirState() const { return IsInState(AnimationState::Jumping) || IsInState(AnimationState::Falling); }
    void ChangeState(AnimationState state);

    // Given, and not called by the game yet
    AnimationState CurrentState() const { return currentState; }
    AnimationState PreviousState() const { return previousState; }
    float TimeInCurrentState() const; // seconds
    bool WasInState(AnimationState state) const { return previousState == state; }
    bool IsInAnyState(const std::vector<AnimationState>& states) const;
    bool IsGroundState() const { return IsInState(AnimationState::GroundMovement); }
    bool IsClimbState() const { return IsInState(AnimationState::Climbing); }
    void ForceState(AnimationState state) { ChangeState(state); }
    void ResetAnimationSmoothing();
    vec3 GetAnimationValues() const; // speed, vertical velocity, climb speed, as they are shown
    void TriggerAnimation(const std::string& trigger);
    bool IsAnimationPlaying(const std::string& state, int layer);
    float GetCurrentAnimationLength(int layer); // seconds

private:
    void onCreate() override;
    void onFrame() override;

    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> climbController;
    Ref<CharacterAnimationIntegrator> animationIntegrator;
    AnimationState currentState = AnimationState::GroundMovement, previousState = AnimationState::GroundMovement;
    double stateEnterTime = 0; // of the game's clock
};

} // namespace Animation
} // namespace RiridAzaDuvu::Character
