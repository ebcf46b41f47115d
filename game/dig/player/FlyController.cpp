/*
 * Keeps the jetpack's energy and upward speed, and shows its flames. Each frame energy is spent or
 * gathered first, then the speed is moved towards its goal and given to the motor. Start and end
 * go out as events, which is how the flames follow the flight without asking each frame.
 */
#include "game/dig/player/FlyController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/dig/player/DiggerCharacterMotor.h"

namespace DiggerMode::Character {
namespace Movement {

DESCRIBE(FlyController) {
    FIELDS(flySpeed, maxFlySpeed, flyAcceleration, fallAcceleration, maxFlyHeight, maxEnergy, energyConsumptionRate,
           energyRegenerationRate, minEnergyToFly)
    OPERATIONS(IsFlying, CurrentFlyEnergy, RefillEnergy, SetCanFly, StartFlying, StopFlying, AddEnergy, ConsumeEnergy,
               ResetEnergy)
    d.ignored("fallSpeed", "useCustomGravity", "customGravity"); // the motor has the gravity
}

void FlyController::onCreate() {
    currentEnergy = maxEnergy;
    characterMotor = get<DiggerCharacterMotor>();
    if (!characterMotor)
        logError("DiggerCharacterMotor not found on " + object().name() + ". FlyController requires it to fly.");
}

// Starts at 4 metres a second with the default 8, and reaches full speed 0.4 seconds later at 10 a
// second. A call during a flight would begin it again, so the caller asks IsFlying first.
void FlyController::StartFlying() {
    if (!CanFly()) return;
    isFlying = true;
    currentFlySpeed = flySpeed * 0.5f;
    OnFlyStart();
}

// Raises OnFlyEnd on every call, which is why SetCanFly and EndWithoutEnergy check isFlying
// before.
void FlyController::StopFlying() {
    isFlying = false;
    OnFlyEnd();
}

void FlyController::SetCanFly(bool allowed) {
    canFly = allowed;
    if (!allowed && isFlying) StopFlying();
}

void FlyController::AddEnergy(float amount) {
    currentEnergy = std::min(maxEnergy, currentEnergy + amount);
    OnFlyEnergyChanged(currentEnergy);
}

void FlyController::ConsumeEnergy(float amount) {
    currentEnergy = std::max(0.f, currentEnergy - amount);
    OnFlyEnergyChanged(currentEnergy);
    EndWithoutEnergy();
}
// The flight is over before OnEnergyDepleted is raised, so its listeners already find IsFlying
// false.
void FlyController::EndWithoutEnergy() {
    if (currentEnergy > 0 || !isFlying) return;
    StopFlying();
    OnEnergyDepleted();
}

void FlyController::UpdateFlying(float deltaTime) {
    const float before = currentEnergy;
    if (!isFlying)
        currentEnergy = std::min(maxEnergy, currentEnergy + energyRegenerationRate * deltaTime);
    else if (CanFly()) {
        // Energy is spent only while CanFly holds: from 100 down to the minimum of 10, at 20 a
        // second, that gives 4.5 seconds of lift.
        currentEnergy = std::max(0.f, currentEnergy - energyConsumptionRate * deltaTime);
        EndWithoutEnergy();
    }
    if (currentEnergy != before) OnFlyEnergyChanged(currentEnergy); // after the end of a flight
}

void FlyController::onFrame() {
    const float dt = gameClock.deltaTime;
    // Comes before the thrust, so that a flight which ends here doesn't push the motor once more.
    UpdateFlying(dt);
    currentFlySpeed = isFlying ? moveTowards(currentFlySpeed, flySpeed, flyAcceleration * dt)
                               : moveTowards(currentFlySpeed, 0, fallAcceleration * dt);
    if (!characterMotor) return;
    // With a motor the speed drops to zero at once, and the slow fall-off above has no effect.
    if (!isFlying)
        currentFlySpeed = 0;
    else if (CanFly())
        characterMotor->SetYVelocity(currentFlySpeed);
}

} // namespace Movement

DESCRIBE(DigMode_Jetpack) {
    FIELDS(vfxContainer, flyController)
    OPERATIONS(SetVFXState, ClearAllVFX)
}

void DigMode_Jetpack::onFirstFrame() {
    if (!flyController) flyController = object().getAbove<Movement::FlyController>();
    // Before the check, so that the flames are out even where no controller is found.
    SetVFXState(false);
    if (!flyController)
        return logError("[JetpackVFXController] FlyController not found! This component requires a FlyController.");
    flyController->OnFlyStart.add(this, [this] { SetVFXState(true); });
    flyController->OnFlyEnd.add(this, [this] { SetVFXState(false); });
}

void DigMode_Jetpack::SetVFXState(bool burning) {
    if (vfxContainer) vfxContainer->setActive(burning);
}
void DigMode_Jetpack::SetVFX(Ref<SceneObject> flames) {
    if (flames) vfxContainer = flames;
}
void DigMode_Jetpack::RemoveVFX(Ref<SceneObject> flames) {
    if (flames) vfxContainer = nullptr;
}
void DigMode_Jetpack::ClearAllVFX() {
    // Must come first: once the container is forgotten, nothing here could put its flames out.
    SetVFXState(false);
    vfxContainer = nullptr;
}

} // namespace DiggerMode::Character
