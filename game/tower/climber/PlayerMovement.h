// Lets the player walk, jump, climb and jump off ladders.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::Movement {

class AutoClimbController;
class CharacterMotor;
class ClimbController;
class IInputProvider;

class PlayerMovement : public Component {
    COMPONENT(PlayerMovement, Component)
public:
    Event<> OnClimbJump;

    void JumpOffLadder(); // backwards, and down

private:
    void onCreate() override;
    void onFrame() override;
    void Walk();
    bool CanMove() const; // and doesn't just fall from a ladder

    float fallMovementLockTime = 1; // seconds after a jump off in which nothing else can be done

    Ref<CharacterMotor> motor;
    Ref<IInputProvider> inputProvider;
    Ref<ClimbController> climbController;
    Ref<AutoClimbController> autoClimbController; // for those who have one
    double fallLockEndTime = -1;
};

} // namespace RiridAzaDuvu::Character::Movement
