#include "game/dig/player/FlyController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/dig/player/DiggerCharacterMotor.h"

namespace DiggerMode::Character {
namespace Movement {

DESCRIBE(FlyController) {
    FIELDS(flySpeed, flyAcceleration, maxEnergy, energyConsumptionRate, energyRegenerationRate, minEnergyToFly)
    OPERATIONS(IsFlying, CurrentFlyEnergy)
}

void FlyController::onCreate() {
    currentEnergy = maxEnergy;
    characterMotor = get<DiggerCharacterMotor>();
    if (!characterMotor)
        logError("DiggerCharacterMotor not found on " + object().name() + ". FlyController requires it to fly.");
}

void FlyController::StartFlying() {
    if (!CanFly()) return;
    isFlying = true;
    currentFlySpeed = flySpeed * 0.5f;
    OnFlyStart();
}

void FlyController::StopFlying() {
    isFlying = false;
    currentFlySpeed = 0;
    OnFlyEnd();
}

void FlyController::SetCanFly(bool can) {
    canFly = can;
    if (!can && isFlying) StopFlying();
}

void FlyController::SetEnergy(float energy) {
    if (energy != std::exchange(currentEnergy, energy)) OnFlyEnergyChanged(energy);
}

void FlyController::ConsumeEnergy(float amount) {
    SetEnergy(std::max(0.f, currentEnergy - amount));
    if (currentEnergy > 0 || !isFlying) return;
    StopFlying();
    OnEnergyDepleted();
}

void FlyController::onFrame() {
    const float dt = gameClock.deltaTime;
    if (!isFlying) return AddEnergy(energyRegenerationRate * dt);
    if (CanFly()) ConsumeEnergy(energyConsumptionRate * dt);
    if (!isFlying) return;
    currentFlySpeed = moveTowards(currentFlySpeed, flySpeed, flyAcceleration * dt);
    if (CanFly() && characterMotor) characterMotor->SetYVelocity(currentFlySpeed);
}

} // namespace Movement

DESCRIBE(DigMode_Jetpack) {
    NEEDED(vfxContainer)
    FIELDS(flyController)
}

void DigMode_Jetpack::onFirstFrame() {
    if (!flyController) flyController = object().getAbove<Movement::FlyController>();
    SetVFXState(false);
    if (!flyController) return logError("FlyController not found! DigMode_Jetpack requires one.");
    flyController->OnFlyStart.add(this, [this] { SetVFXState(true); });
    flyController->OnFlyEnd.add(this, [this] { SetVFXState(false); });
}

void DigMode_Jetpack::SetVFXState(bool burning) { vfxContainer->setActive(burning); }

} // namespace DiggerMode::Character
