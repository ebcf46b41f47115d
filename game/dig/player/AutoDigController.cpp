#include "game/dig/player/AutoDigController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

namespace DiggerMode::Character::Management {

DESCRIBE(AutoDigController) {
    FIELDS(startEnabled, autoDigDelay)
    OPERATIONS(IsAutoDigEnabled)
}

void AutoDigController::onCreate() {
    cooldownIntegration = get<Movement::DigControllerCooldownIntegration>();
    if (!cooldownIntegration)
        return logError("[AutoDigController] DigControllerCooldownIntegration not found! Auto dig will not work.");
    cooldownIntegration->OnDigCompleted.add(this, [this] { pause = autoDigDelay; });
}

void AutoDigController::onFirstFrame() {
    if (startEnabled) EnableAutoDig();
}

void AutoDigController::SetEnabled(bool on) {
    if (on == std::exchange(isAutoDigEnabled, on)) return;
    pause = autoDigDelay;
    OnAutoDigStateChanged(on);
}

void AutoDigController::onFrame() {
    if (!isAutoDigEnabled || !cooldownIntegration || !cooldownIntegration->CanDig()) return;
    pause -= gameClock.deltaTime;
    if (pause > 0) return;
    pause = 0.1f + 2 * autoDigDelay; // after a stroke into the air, which no rest follows
    cooldownIntegration->TriggerDig();
}

} // namespace DiggerMode::Character::Management
