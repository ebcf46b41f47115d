// The jetpack: lifts a digger as long as it is held, and gathers new strength when it rests.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
namespace Movement {

class DiggerCharacterMotor;

class FlyController : public Component {
    COMPONENT(FlyController, Component)
public:
    Event<> OnFlyStart, OnFlyEnd, OnEnergyDepleted;

    bool IsFlying() const { return isFlying; }
    float CurrentFlyEnergy() const { return currentEnergy; }
    bool CanFly() const { return currentEnergy >= minEnergyToFly; }
    void StartFlying(); // from half its speed
    void StopFlying();

private:
    void onCreate() override;
    void onFrame() override;

    float flySpeed = 8;         // metres a second
    float flyAcceleration = 10; // metres a second, each second
    float maxEnergy = 100;
    float energyConsumptionRate = 20;  // a second
    float energyRegenerationRate = 15; // a second
    float minEnergyToFly = 10;         // below it no flight begins; one under way goes on and costs nothing

    Ref<DiggerCharacterMotor> characterMotor;
    bool isFlying = false;
    float currentEnergy = 0, currentFlySpeed = 0; // the speed is upwards
};

} // namespace Movement

// Shows the flames while the jetpack flies.
class DigMode_Jetpack : public Component {
    COMPONENT(DigMode_Jetpack, Component)
    void onFirstFrame() override;
    void SetVFXState(bool burning);

    Ref<SceneObject> vfxContainer;
    Ref<Movement::FlyController> flyController; // the nearest above when not given
};

} // namespace DiggerMode::Character
