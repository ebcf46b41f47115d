// Climbs on for the player when he lets go of the stick, until the climb ends.
#pragma once
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::Movement {

class IInputProvider;

class IAutoClimbController {
public:
    virtual ~IAutoClimbController() = default;
    virtual bool IsAutoClimbing() const = 0;
    virtual bool CanStartAutoClimb() const = 0;
    virtual LadderType CurrentLadderType() const = 0;
    virtual void StartAutoClimb() = 0;
    virtual void StartAutoClimbWithFreeUse() = 0;
    virtual void StopAutoClimb() = 0;
    virtual float GetAutoClimbInput() const = 0; // up the ladder, while the player has no wish of his own

    Event<bool> OnAutoClimbStateChanged; // whether it is on
    Event<> OnFreeAutoClimbsChanged;     // one was used
};

class AutoClimbController : public Component, public IAutoClimbController {
    COMPONENT(AutoClimbController, Component)
public:
    bool IsAutoClimbing() const override { return isAutoClimbing; }
    bool CanStartAutoClimb() const override;
    LadderType CurrentLadderType() const override;
    void StartAutoClimb() override;
    void StartAutoClimbWithFreeUse() override;
    void UseFreeAutoClimb() { OnFreeAutoClimbsChanged(); }
    void StopAutoClimb() override;
    void ToggleAutoClimb() { isAutoClimbing ? StopAutoClimb() : StartAutoClimb(); }
    float GetAutoClimbInput() const override;

    // Given, and not called by the game yet
    void SetAutoClimbSpeed(float speed) { autoClimbInputValue = speed; }
    void SetEnableAutoClimbOnLadderEnter(bool enable) { enableAutoClimbOnLadderEnter = enable; }

private:
    void onCreate() override;

    float autoClimbInputValue = 1;
    bool enableAutoClimbOnLadderEnter = false; // begins by itself before a ladder

    Ref<ClimbController> climbController;
    Ref<IInputProvider> inputProvider; // the player's own
    bool isAutoClimbing = false;
};

} // namespace RiridAzaDuvu::Character::Movement
