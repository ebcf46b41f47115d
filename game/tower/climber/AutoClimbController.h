// Climbs on for the player when he lets go of the stick, until the climb ends.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::Movement {

class ClimbController;

class AutoClimbController : public Component {
    COMPONENT(AutoClimbController, Component)
public:
    Event<bool> OnAutoClimbStateChanged; // whether it is on

    bool IsAutoClimbing() const { return isAutoClimbing; }
    bool CanStartAutoClimb() const;
    void StartAutoClimb();
    void StopAutoClimb();
    // What the climber does: the player's own wish, if he has one.
    float ClimbInput(float wish) const;

private:
    void onCreate() override;

    float autoClimbInputValue = 1;
    Ref<ClimbController> climbController;
    bool isAutoClimbing = false;
};

} // namespace RiridAzaDuvu::Character::Movement
