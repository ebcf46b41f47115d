// The gate between wishes and digs or throws: shut from an order until the rest that follows is over. Taps on a shut
// gate are lost.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {

class DigCooldownSystem;
class IDigController;
class IDiggerInputProvider;

class DigControllerCooldownIntegration : public Component {
    COMPONENT(DigControllerCooldownIntegration, Component)
public:
    Event<> OnDigStarted, OnDigCompleted, OnDigCancelled; // of the cooldown

    void TriggerDig(); // as a tap does
    bool CanDig() const;
    bool IsDigging() const; // the cooldown runs
    float CurrentDigDuration() const;
    float CooldownSpeed() const;
    void SetDigSpeed(float multiplier);
    void SetDigDuration(float seconds);
    void SetCanDig(bool allowed);

    // Given, and not called by the game yet
    void ResetState(); // the stroke under way brings no rest

protected:
    virtual std::string Tool() const { return "Dig"; } // what its parts are called after

private:
    void onCreate() override;
    void onFrame() override;
    void OnDigSequenceComplete();

    Ref<IDigController> digController;
    Ref<DigCooldownSystem> cooldownSystem;
    Ref<IDiggerInputProvider> inputProvider;
    bool actualDigPerformed = false; // by the stroke under way
};

} // namespace DiggerMode::Character::Movement
