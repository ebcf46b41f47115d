// The pace of throws: the rest after each, and the gate before it. Both do what they do for diggers; here they have the
// names that throwers know.
#pragma once
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "game/dig/player/dig/DigCooldownSystem.h"

namespace BombMode::Character::Movement {

class BombCooldownSystem : public DiggerMode::Character::Movement::DigCooldownSystem {
    COMPONENT(BombCooldownSystem, DigCooldownSystem)
public:
    BombCooldownSystem() { SetBaseThrowDuration(2.5f); } // each bomb has its own

    void SetBaseThrowDuration(float seconds) { SetBaseDigDuration(seconds); }

    // Given, and not called by the game yet
    Event<>& OnThrowStarted = OnDigStarted;
    Event<>& OnThrowCompleted = OnDigCompleted;
    Event<>& OnThrowCancelled = OnDigCancelled;
    bool CanThrow() const { return CanDig(); }
    bool IsThrowing() const { return IsDigging(); }
    bool TryStartThrow() { return TryStartDig(); }
    void CancelThrow() { CancelDig(); }
    void OnNPCCompletedCooldown() { Complete(); } // now, whatever is left of it
    void SetCanThrow(bool allowed) { SetCanDig(allowed); }
    float CurrentThrowDuration() const { return CurrentDigDuration(); }
    float ThrowSpeedMultiplier() const { return DigSpeedMultiplier(); }
    void SetThrowSpeed(float multiplier) { SetDigSpeed(multiplier); }
    float GetThrowTimeReduction() const { return GetDigTimeReduction(); }
    std::string GetThrowSpeedDescription() const;

private:
    std::string Label(const std::string& ground) const override;
};

class BombControllerCooldownIntegration : public DiggerMode::Character::Movement::DigControllerCooldownIntegration {
    COMPONENT(BombControllerCooldownIntegration, DigControllerCooldownIntegration)
public:
    void TriggerThrow() { TriggerDig(); }
    void SetThrowDuration(float seconds) { SetDigDuration(seconds); }
    float CurrentThrowDuration() const { return CurrentDigDuration(); }

    // Given, and not called by the game yet
    Event<>& OnThrowStarted = OnDigStarted;
    Event<>& OnThrowCompleted = OnDigCompleted;
    Event<>& OnThrowCancelled = OnDigCancelled;
    bool CanThrow() const { return CanDig(); }
    bool IsThrowing() const { return IsDigging(); }
    void SetThrowSpeed(float multiplier) { SetDigSpeed(multiplier); }
    void SetCanThrow(bool allowed) { SetCanDig(allowed); }
    void EnableInput() {} // nothing but the rest shuts the gate

private:
    std::string Tool() const override { return "Bomb"; }
};

} // namespace BombMode::Character::Movement
