#include "game/dig/player/dig/DigCooldownSystem.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/hud/DigProgressBar.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DigCooldownSystem) {
    FIELDS(baseDigDuration, digSpeedMultiplier, progressBar)
    OPERATIONS(IsDigging, CurrentDigDuration)
}

void DigCooldownSystem::onCreate() {
    if (!progressBar) progressBar = World::find<UI::DigProgressBar>(true); // it hides until it is needed
    if (!progressBar) return logError("DigProgressBar not found in Scene. No cooldown ends without it.");
    progressBar->OnDigProgressComplete.add(this, &Self::OnBarComplete);
}

float DigCooldownSystem::CurrentDigDuration() const {
    return baseDigDuration / digSpeedMultiplier * float(DigMode_Static::MapCooldownMultiplier.value());
}

bool DigCooldownSystem::TryStartDig() {
    if (!CanDig()) return false;
    isDigging = true;
    if (progressBar) progressBar->StartDigProgress(CurrentDigDuration(), LayerName());
    OnDigStarted();
    return true;
}

std::string DigCooldownSystem::LayerName() const {
    Ref<DigMode_World_Config> world = Factory_DigMode_World::GetCurrent();
    Ref<IDepthTracker> tracker = get<IDepthTracker>();
    return world ? world->GroundName(tracker ? tracker->CurrentDepth() : 0) : "";
}

void DigCooldownSystem::OnBarComplete() {
    if (std::exchange(isDigging, false)) OnDigCompleted();
}

void DigCooldownSystem::CancelDig() {
    if (!std::exchange(isDigging, false)) return;
    if (progressBar) progressBar->StopDigProgress();
    OnDigCancelled();
}

void DigCooldownSystem::SetDigSpeed(float multiplier) {
    if (multiplier > 0) digSpeedMultiplier = multiplier;
}

} // namespace DiggerMode::Character::Movement
