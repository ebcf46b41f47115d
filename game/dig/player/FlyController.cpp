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
    OnFlyEnd();
}

void FlyController::onFrame() {
    const float dt = gameClock.deltaTime;
    if (!isFlying) {
        currentEnergy = std::min(maxEnergy, currentEnergy + energyRegenerationRate * dt);
        return;
    }
    if (CanFly()) currentEnergy = std::max(0.f, currentEnergy - energyConsumptionRate * dt);
    if (currentEnergy <= 0) {
        StopFlying();
        return OnEnergyDepleted();
    }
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
