/*
 * Counts a pause down and triggers a stroke through the cooldown component when it runs out. The
 * end of a rest sets the pause anew, and time runs only while IsAutoDigActive holds. Switching on
 * or off goes through SetEnabled, which tells the listeners, while an infinite pause holds the
 * strokes back without switching off.
 */
#include "game/dig/player/AutoDigController.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

namespace DiggerMode::Character::Management {

DESCRIBE(AutoDigController) {
    FIELDS(startEnabled, autoDigDelay, cooldownIntegration)
    OPERATIONS(IsAutoDigEnabled, SetAutoDigDelay, SetStartEnabled, SetVisualAnimationDuration, HandleCooldownCompleted,
               DisableAutoDig)
    d.ignored("digController"); // the one beside it
}

void AutoDigController::onCreate() {
    if (!get<Movement::IDigController>())
        logError(
            format("[Auto{0}Controller] {0}Controller not found! Animation duration features will not work.", Tool()));
    if (!cooldownIntegration) cooldownIntegration = get<Movement::DigControllerCooldownIntegration>();
    // Without it nothing is subscribed and IsAutoDigActive stays false, so no stroke is triggered.
    if (!cooldownIntegration)
        return logError(
            format("[Auto{0}Controller] {0}ControllerCooldownIntegration not found! Auto {1} will not work.", Tool(),
                   lower(Tool())));
    cooldownIntegration->OnDigCompleted.add(this, &Self::HandleCooldownCompleted);
}

void AutoDigController::onFirstFrame() {
    if (startEnabled) EnableAutoDig();
}

void AutoDigController::SetEnabled(bool on) {
    // Switching on twice neither restarts the pause nor tells the listeners, so it doesn't lift an
    // infinite pause either.
    if (on == std::exchange(isAutoDigEnabled, on)) return;
    pause = autoDigDelay;
    OnAutoDigStateChanged(on);
}

bool AutoDigController::IsAutoDigActive() const {
    return isAutoDigEnabled && pause < never && cooldownIntegration && cooldownIntegration->CanDig();
}

void AutoDigController::SetVisualAnimationDuration(float seconds) {
    if (auto pickaxe = get<Movement::DigController>()) pickaxe->SetAnimationOnlyDuration(seconds);
}

void AutoDigController::onFrame() {
    if (!IsAutoDigActive()) return;
    pause -= gameClock.deltaTime;
    if (pause > 0) return;
    // Set before the stroke is triggered, so that a rest ending within that call keeps its own
    // pause. A delay of 0.1 gives 0.3 seconds here.
    pause = 0.1f + 2 * autoDigDelay; // after a stroke into the air, which no rest follows
    cooldownIntegration->TriggerDig();
    OnAutoDigPerformed();
}

} // namespace DiggerMode::Character::Management
