#include "game/dig/player/dig/DepthTracker.h"

#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DepthTracker) {
    FIELDS(depthMultiplier, depthThreshold, alwaysShowDepth, enableDepthScaling, depthInterval, digSizeReductionRate,
           cooldownIncreaseRate, minDigSizeMultiplier, maxCooldownMultiplier)
    OPERATIONS(CurrentDepth, CurrentDepthLevel)
}

void DepthTracker::onCreate() {
    startDepth = object().position().y;
    digController = get<DigController>();
    cooldownIntegration = get<DigControllerCooldownIntegration>();
    if (!digController) return;
    digController->OnDigStart.add(this, [this] { SetDigStatus(true, true); });
    digController->OnDigEnd.add(this, [this] { SetDigStatus(false, hasDug); });
    digController->OnDigPerformed.add(this, [this] { SetDigStatus(isDigging, true); });
}

void DepthTracker::SetDigStatus(bool digging, bool dug) {
    isDigging = digging;
    hasDug = dug;
    OnDigStatusChanged(dug);
}

void DepthTracker::ResetDepth() {
    startDepth = object().position().y;
    currentDepth = maxDepth = 0;
    currentDepthLevel = 0;
    ApplyScaling();
    OnDepthChanged(0);
    OnMaxDepthChanged(0);
    SetDigStatus(isDigging, false);
    OnDepthLevelChanged(0);
}

void DepthTracker::onFrame() { UpdateDepth(object().position()); }

void DepthTracker::UpdateDepth(vec3 position) {
    const float depth = (startDepth - position.y) * depthMultiplier;
    if (!alwaysShowDepth && std::abs(depth - currentDepth) <= depthThreshold) return;
    currentDepth = depth;
    OnDepthChanged(CurrentDepth());
    if (depth > maxDepth) {
        maxDepth = depth;
        OnMaxDepthChanged(MaxDepth());
    }
    UpdateLevel();
}

void DepthTracker::UpdateLevel() {
    const int level = int(CurrentDepth() / depthInterval);
    if (!enableDepthScaling || level == currentDepthLevel) return;
    currentDepthLevel = level;
    ApplyScaling();
    OnDepthLevelChanged(level);
}

void DepthTracker::SetMinDigSizeMultiplier(float least) {
    minDigSizeMultiplier = std::clamp(least, 0.1f, 1.f);
    ApplyScaling();
}
void DepthTracker::SetMaxCooldownMultiplier(float most) {
    maxCooldownMultiplier = std::max(1.f, most);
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
    OnDepthScalingChanged(digSizeMultiplier, cooldownMultiplier);
}

} // namespace DiggerMode::Character::Movement
