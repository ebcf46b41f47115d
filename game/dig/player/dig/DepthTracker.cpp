/*
 * Measures how far the digger is below his start and makes digging harder with each level of
 * depth. Each frame runs from UpdateDepth through UpdateLevel to ApplyScaling, which runs only
 * when the level changes. ResetDepth must come first, as it does on the first frame, because it
 * fixes the height that depths are measured from. Changed rates and limits go straight to
 * ApplyScaling.
 */
#include "game/dig/player/dig/DepthTracker.h"

#include "engine/base/Format.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DepthTracker) {
    FIELDS(depthMultiplier, depthThreshold, alwaysShowDepth, enableDepthScaling, depthInterval, digSizeReductionRate,
           cooldownIncreaseRate, minDigSizeMultiplier, maxCooldownMultiplier)
    OPERATIONS(CurrentDepth, SetDepthMultiplier, SetDepthThreshold, SetAlwaysShowDepth, ResetDepth, ResetDigStatus,
               SetDepthScalingEnabled, SetDepthInterval, SetDigSizeReductionRate, SetCooldownIncreaseRate,
               SetMinDigSizeMultiplier, SetMaxCooldownMultiplier, ForceUpdateBaseValues)
    d.ignored("persistDigStatus"); // it always stays
}

void DepthTracker::onCreate() {
    digController = get<DigController>();
    // Depth and factors are still worked out and reported, but there is no tool to change.
    if (!digController) return; // nor do throws get slower down there
    cooldownIntegration = get<DigControllerCooldownIntegration>();
    digController->OnDigStart.add(this, [this] {
        isDigging = true;
        SetHasDug(true);
    });
    digController->OnDigEnd.add(this, [this] {
        isDigging = false;
        // The value stays the same; the call is there to tell listeners again, now that isDigging
        // is false.
        SetHasDug(hasDug);
    });
    digController->OnDigPerformed.add(this, [this] { SetHasDug(true); });
}

void DepthTracker::ResetDepth() {
    startDepth = object().position().y;
    currentDepth = maxDepth = 0;
    currentDepthLevel = 0;
    // Set directly and not through SetHasDug, so its listeners are told only after everything is
    // reset.
    hasDug = false;
    ApplyScaling(); // whoever hears of the new depth finds all of it as it is there
    OnDepthChanged(0);
    OnMaxDepthChanged(0);
    OnDigStatusChanged(false);
    OnDepthScalingChanged(digSizeMultiplier, cooldownMultiplier);
    OnDepthLevelChanged(0);
}

void DepthTracker::UpdateDepth(vec3 position) {
    // From a start at 10, a height of 4 is a depth of 6. Above the start it is negative, and only
    // the getters cut it off at 0.
    const float depth = (startDepth - position.y) * depthMultiplier;
    // Compares with the last depth that was told, so slow sinking adds up: with 0.1 as threshold,
    // 0.04 and 0.08 are kept back and 0.12 is told.
    if (!alwaysShowDepth && std::abs(depth - currentDepth) <= depthThreshold) return;
    currentDepth = depth;
    OnDepthChanged(CurrentDepth());
    // The new maximum is stored before the event goes out, so listeners who ask for it get the
    // same number.
    if (depth > maxDepth) OnMaxDepthChanged(maxDepth = depth);
    UpdateLevel();
}

void DepthTracker::UpdateLevel() {
    // At 5 to a level, a depth of 12 is level 2.
    const int level = int(CurrentDepth() / std::max(0.1f, depthInterval));
    // With scaling off the level isn't touched; after it is switched on, the next depth told
    // catches up.
    if (!enableDepthScaling || level == std::exchange(currentDepthLevel, level)) return;
    ApplyScaling();
    OnDepthLevelChanged(level);
}

void DepthTracker::SetDigSizeReductionRate(float eachLevel) {
    digSizeReductionRate = std::max(0.f, eachLevel);
    ApplyScaling();
}
void DepthTracker::SetCooldownIncreaseRate(float eachLevel) {
    cooldownIncreaseRate = std::max(0.f, eachLevel);
    ApplyScaling();
}
void DepthTracker::SetMinDigSizeMultiplier(float least) {
    // Must stay above 0, because ApplyScaling divides by the factor it used before.
    minDigSizeMultiplier = std::clamp(least, 0.1f, 1.f);
    ApplyScaling();
}
void DepthTracker::SetMaxCooldownMultiplier(float most) {
    // A limit below 1 would shorten the rests even at level 0.
    maxCooldownMultiplier = std::max(1.f, most);
    ApplyScaling();
}

// Size and speed belong to the pickaxe, which may change at any depth: only the step from factor to factor is ours.
void DepthTracker::ApplyScaling() {
    const float level = enableDepthScaling ? float(currentDepthLevel) : 0;
    // By default level 4 gives 0.8, and from level 14 on it stays at 0.3.
    const float sizeBefore =
        std::exchange(digSizeMultiplier, std::max(minDigSizeMultiplier, 1 - digSizeReductionRate * level));
    // By default level 4 gives 1.4, and from level 20 on it stays at 3.
    const float cooldownBefore =
        std::exchange(cooldownMultiplier, std::min(maxCooldownMultiplier, 1 + cooldownIncreaseRate * level));
    // Taking out the old factor keeps them from piling up: a size of 1.6 at factor 0.8 becomes 1.5
    // at 0.75, just as 2 at full size would.
    if (digController) digController->SetDigSize(digController->DigPower() * digSizeMultiplier / sizeBefore);
    // Speed is the inverse of rest, so old and new change places: when the factor goes from 1 to
    // 1.4, a speed of 7 drops to 5.
    if (cooldownIntegration)
        cooldownIntegration->SetDigSpeed(cooldownIntegration->CooldownSpeed() * cooldownBefore / cooldownMultiplier);
    OnDepthScalingChanged(digSizeMultiplier, cooldownMultiplier);
}

std::string DepthTracker::GetDepthDisplayText(const std::string& format) const {
    // The parameter hides the function of the same name, hence the leading colons.
    return ::format(format, CurrentDepth());
}
std::string DepthTracker::GetMaxDepthDisplayText(const std::string& format) const {
    return ::format(format, MaxDepth());
}
std::string DepthTracker::GetDepthScalingDisplayText() const {
    if (!enableDepthScaling) return "Scaling: Disabled";
    // P0 shows the factors as percentages: 0.8 as 80, 1.4 as 140.
    return format("Level {0} | Dig: {1:P0} | Cooldown: {2:P0}", currentDepthLevel, digSizeMultiplier,
                  cooldownMultiplier);
}

} // namespace DiggerMode::Character::Movement
