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
    virtual float FlySpeed() const = 0; // upwards, now
    virtual float CurrentFlyEnergy() const = 0;
    virtual float MaxFlyEnergy() const = 0;
    virtual void StartFlying() = 0;
    virtual void StopFlying() = 0;
    virtual bool CanFly() const = 0;

    Event<> OnFlyStart, OnFlyEnd;
    Event<float> OnFlyEnergyChanged;
};

class FlyController : public Component, public IFlyController {
    COMPONENT(FlyController, Component)
public:
    Event<> OnEnergyDepleted;

    bool IsFlying() const override { return isFlying; }
    float FlySpeed() const override { return currentFlySpeed; }
    float CurrentFlyEnergy() const override { return currentEnergy; }
    float MaxFlyEnergy() const override { return maxEnergy; }
    bool CanFly() const override { return canFly && currentEnergy >= minEnergyToFly; }
    void StartFlying() override; // from half its speed
    void StopFlying() override;

    void SetCanFly(bool can);
    void AddEnergy(float amount) { SetEnergy(std::min(maxEnergy, currentEnergy + amount)); }
    void ConsumeEnergy(float amount);
    void RefillEnergy() { SetEnergy(maxEnergy); }
    void SetFlySpeed(float speed) { flySpeed = std::max(0.f, speed); }

private:
    void onCreate() override;
    void onFrame() override;
    void SetEnergy(float energy);

    float flySpeed = 8;         // metres a second
    float flyAcceleration = 10; // metres a second, each second
    float maxEnergy = 100;
    float energyConsumptionRate = 20;  // a second
    float energyRegenerationRate = 15; // a second
    float minEnergyToFly = 10;         // below it no flight begins; one under way goes on and costs nothing

    Ref<DiggerCharacterMotor> characterMotor;
    bool isFlying = false, canFly = true;
    float currentEnergy = 0, currentFlySpeed = 0;
};

} // namespace Movement

// Shows the flames while the jetpack flies.
class DigMode_Jetpack : public Component {
    COMPONENT(DigMode_Jetpack, Component)
public:
    void SetVFXState(bool burning);

private:
    void onFirstFrame() override;

    Ref<SceneObject> vfxContainer;
    Ref<Movement::FlyController> flyController; // the nearest above when not given
};

} // namespace DiggerMode::Character
