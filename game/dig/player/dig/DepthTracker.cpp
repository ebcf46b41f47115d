#include "game/dig/player/dig/DepthTracker.h"

#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DepthTracker) {
    FIELDS(depthMultiplier, depthThreshold, alwaysShowDepth, enableDepthScaling, depthInterval, digSizeReductionRate,
           cooldownIncreaseRate, minDigSizeMultiplier, maxCooldownMultiplier)
    OPERATIONS(CurrentDepth)
}

void DepthTracker::onCreate() {
    digController = get<DigController>();
    cooldownIntegration = get<DigControllerCooldownIntegration>();
}

void DepthTracker::UpdateDepth(vec3 position) {
    const float depth = (startDepth - position.y) * depthMultiplier;
    if (!alwaysShowDepth && std::abs(depth - currentDepth) <= depthThreshold) return;
    currentDepth = depth;
    OnDepthChanged(CurrentDepth());
    const int level = int(CurrentDepth() / std::max(0.1f, depthInterval));
    if (enableDepthScaling && level != std::exchange(currentDepthLevel, level)) ApplyScaling();
}

void DepthTracker::SetDepthScalingEnabled(bool enabled) {
    enableDepthScaling = enabled;
    ApplyScaling();
}

// Size and speed belong to the pickaxe, which may change at any depth: only the step from factor to factor is ours.
void DepthTracker::ApplyScaling() {
    const float level = enableDepthScaling ? float(currentDepthLevel) : 0;
    const float sizeBefore =
        std::exchange(digSizeMultiplier, std::max(minDigSizeMultiplier, 1 - digSizeReductionRate * level));
    const float cooldownBefore =
        std::exchange(cooldownMultiplier, std::min(maxCooldownMultiplier, 1 + cooldownIncreaseRate * level));
    if (digController) digController->SetDigSize(digController->DigPower() * digSizeMultiplier / sizeBefore);
    if (cooldownIntegration)
        cooldownIntegration->SetDigSpeed(cooldownIntegration->CooldownSpeed() * cooldownBefore / cooldownMultiplier);
}

} // namespace DiggerMode::Character::Movement
