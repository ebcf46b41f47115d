// The jetpack: lifts a digger as long as it is held, and gathers new strength when it rests.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
namespace Movement {

class DiggerCharacterMotor;

class IFlyController {
public:
    virtual ~IFlyController() = default;
    virtual bool IsFlying() const = 0;
    virtual float FlySpeed() const = 0;     // metres a second upwards, just now
    virtual float MaxFlyHeight() const = 0; // metres; only told
    virtual float CurrentFlyEnergy() const = 0;
    virtual float MaxFlyEnergy() const = 0;
    virtual void StartFlying() = 0;
    virtual void StopFlying() = 0;
    virtual void UpdateFlying(float deltaTime) = 0; // spends energy, or gathers it
    virtual bool CanFly() const = 0;

    Event<> OnFlyStart, OnFlyEnd;
    Event<float> OnFlyEnergyChanged;
};

class FlyController : public Component, public IFlyController {
    COMPONENT(FlyController, Component)
public:
    Event<> OnEnergyDepleted;

    bool IsFlying() const override { return isFlying; }
    bool CanFly() const override { return canFly && currentEnergy >= minEnergyToFly; }
    void StartFlying() override; // from half its speed
    void StopFlying() override;
    void UpdateFlying(float deltaTime) override;
    void AddEnergy(float amount);
    void ConsumeEnergy(float amount); // the last of it ends the flight
    float CurrentFlyEnergy() const override { return currentEnergy; }
    float EnergyPercentage() const { return currentEnergy / maxEnergy; } // 0 to 1

    // Given, and not called by the game yet
    void SetCanFly(bool allowed);
    void RefillEnergy() { AddEnergy(maxEnergy); }
    void ResetEnergy() { RefillEnergy(); }
    float MaxFlyEnergy() const override { return maxEnergy; }
    float FlySpeed() const override { return currentFlySpeed; }
    float MaxFlySpeed() const { return maxFlySpeed; }
    float MaxFlyHeight() const override { return maxFlyHeight; }
    void SetFlySpeed(float metresPerSecond) { flySpeed = std::max(0.f, metresPerSecond); }
    void SetMaxFlySpeed(float metresPerSecond) { maxFlySpeed = std::max(flySpeed, metresPerSecond); }
    void SetMaxFlyHeight(float metres) { maxFlyHeight = std::max(0.f, metres); }
    void SetEnergyConsumptionRate(float perSecond) { energyConsumptionRate = std::max(0.f, perSecond); }
    void SetEnergyRegenerationRate(float perSecond) { energyRegenerationRate = std::max(0.f, perSecond); }

private:
    void onCreate() override;
    void onFrame() override;
    void EndWithoutEnergy();

    float flySpeed = 8;                         // metres a second
    float maxFlySpeed = 12, maxFlyHeight = 100; // told to whoever asks; nothing holds him below them
    float flyAcceleration = 10;                 // metres a second, each second
    float fallAcceleration = 20;                // the same after a flight, for who has no motor that drops him
    float maxEnergy = 100;
    float energyConsumptionRate = 20;  // a second
    float energyRegenerationRate = 15; // a second
    float minEnergyToFly = 10;         // below it no flight begins; one under way goes on and costs nothing

    Ref<DiggerCharacterMotor> characterMotor;
    bool isFlying = false, canFly = true;
    float currentEnergy = 0, currentFlySpeed = 0; // the speed is upwards
};

} // namespace Movement

// Shows the flames while the jetpack flies.
class DigMode_Jetpack : public Component {
    COMPONENT(DigMode_Jetpack, Component)
public:
    void SetVFXState(bool burning);

    // Given, and not called by the game yet
    void SetVFX(Ref<SceneObject> flames);
    void RemoveVFX(Ref<SceneObject> flames);
    void ClearAllVFX();

private:
    void onFirstFrame() override;

    Ref<SceneObject> vfxContainer;
    Ref<Movement::FlyController> flyController; // the nearest above when not given
};

} // namespace DiggerMode::Character
