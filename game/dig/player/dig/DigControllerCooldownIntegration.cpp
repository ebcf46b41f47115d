/*
 * Lets a dig order through when both the controller and the cooldown are free, and starts the
 * cooldown once a stroke has really opened something. Input is polled each frame and goes to
 * TriggerDig, which starts the controller's sequence. The controller answers with two events in
 * order: the first sets actualDigPerformed, the second uses it up to decide whether a rest
 * follows. The cooldown's own events are passed on to this component's listeners.
 */
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/dig/player/dig/DigCooldownSystem.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/dig/player/input/IDiggerInputProvider.h"
#include "game/dig/scene/CVK_Character.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DigControllerCooldownIntegration) {
    FIELDS(digController, cooldownSystem)
    OPERATIONS(TriggerDig, SetDigSpeed, SetDigDuration, SetCanDig, ResetState)
}

void DigControllerCooldownIntegration::onCreate() {
    if (!digController) digController = get<IDigController>();
    // A cooldown on the same object wins over one found elsewhere in the scene.
    if (!cooldownSystem) cooldownSystem = get<DigCooldownSystem>();
    if (!cooldownSystem) cooldownSystem = World::find<DigCooldownSystem>();
    inputProvider = get<IDiggerInputProvider>();
    const std::string gate = "[" + Tool() + "CooldownIntegration] ";
    if (!digController)
        logError(format("{0}{1}Controller not found! This component requires {1}Controller.", gate, Tool()));
    if (!cooldownSystem)
        logError(format("{0}{1}CooldownSystem not found! Add {1}CooldownSystem to scene.", gate, Tool()));
    if (!inputProvider && CVK_Character::IsPlayer(object()))
        logError(gate + "IDiggerInputProvider not found! Add input provider component.");
    // With either part missing nothing is subscribed, and CanDig stays false, so TriggerDig never
    // reaches a null controller.
    if (!digController || !cooldownSystem) return;

    digController->OnActualDigPerformed.add(this, [this] { actualDigPerformed = true; });
    digController->OnDigSequenceComplete.add(this, &Self::OnDigSequenceComplete);
    cooldownSystem->OnDigStarted.add(this, [this] { OnDigStarted(); });
    cooldownSystem->OnDigCompleted.add(this, [this] { OnDigCompleted(); });
    cooldownSystem->OnDigCancelled.add(this, [this] { OnDigCancelled(); });
}

bool DigControllerCooldownIntegration::CanDig() const {
    return cooldownSystem && digController && cooldownSystem->CanDig() && digController->CanDig();
}
// Still false while the stroke itself is under way; CanDig covers both stroke and rest.
bool DigControllerCooldownIntegration::IsDigging() const { return cooldownSystem && cooldownSystem->IsDigging(); }
float DigControllerCooldownIntegration::CurrentDigDuration() const {
    return cooldownSystem ? cooldownSystem->CurrentDigDuration() : 0;
}
float DigControllerCooldownIntegration::CooldownSpeed() const {
    return cooldownSystem ? cooldownSystem->DigSpeedMultiplier() : 1;
}
void DigControllerCooldownIntegration::SetDigSpeed(float multiplier) {
    if (cooldownSystem) cooldownSystem->SetDigSpeed(multiplier);
}
void DigControllerCooldownIntegration::SetDigDuration(float seconds) {
    if (cooldownSystem) cooldownSystem->SetBaseDigDuration(seconds);
}
void DigControllerCooldownIntegration::SetCanDig(bool allowed) {
    if (cooldownSystem) cooldownSystem->SetCanDig(allowed);
}
// Clears the note alone; a cooldown that already runs goes on.
void DigControllerCooldownIntegration::ResetState() {
    actualDigPerformed = false;
    logInfo("[" + Tool() + "CooldownIntegration] State reset");
}

void DigControllerCooldownIntegration::onFrame() {
    // Asked in every frame, so that no tap waits for the gate to open.
    if (inputProvider && inputProvider->DigPressed()) TriggerDig();
}

void DigControllerCooldownIntegration::TriggerDig() {
    if (!CanDig()) return;
    // Cleared before the order, because a controller without delay can send both its events inside
    // ExecuteDigSequence.
    actualDigPerformed = false;
    digController->ExecuteDigSequence();
}

void DigControllerCooldownIntegration::OnDigSequenceComplete() {
    // Reads and clears in one step, so one dig brings one rest. A bare swing or a stopped stroke
    // completes with false here and leaves the gate open.
    if (std::exchange(actualDigPerformed, false)) cooldownSystem->TryStartDig();
}

} // namespace DiggerMode::Character::Movement
