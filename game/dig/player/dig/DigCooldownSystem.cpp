/*
 * Keeps isDigging set from TryStartDig until the rest is completed or cancelled. With a progress
 * bar, the bar measures the time and calls Complete through its event; without one, a delayed call
 * does. Complete and CancelDig both take the flag back, so whichever comes first ends the rest and
 * the other does nothing.
 */
#include "game/dig/player/dig/DigCooldownSystem.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/dig/player/body/LayerSense.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/hud/DigProgressBar.h"
#include "game/dig/scene/CVK_Character.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DigCooldownSystem) {
    FIELDS(_depthTracker, baseDigDuration, digSpeedMultiplier, progressBar)
    OPERATIONS(IsDigging, CurrentDigDuration, TryStartDig, CancelDig, SetDigSpeed, SetBaseDigDuration, SetCanDig)
}

void DigCooldownSystem::onCreate() {
    // Others than the player look for no bar and so rest by the delayed call, unless a bar was
    // given.
    if (!CVK_Character::IsPlayer(object())) return;
    if (!progressBar) progressBar = World::find<UI::DigProgressBar>(true); // it hides until it is needed
    if (!progressBar) return logError("DigProgressBar not found in Scene. No cooldown ends without it.");
    progressBar->OnDigProgressComplete.add(this, &Self::Complete);
    if (auto layers = get<LayerSense>())
        layers->OnLayerEntered.add(this, [this](const std::string& layer) {
            if (isDigging && !layer.empty()) progressBar->SetLayerName(Label(layer)); // he has fallen deeper meanwhile
        });
}

// A base of 3 seconds at speed 2 and map factor 1 gives 1.5 seconds; at speed 0.5 it gives 6.
// SetDigSpeed refuses zero and less, which would spoil the division.
float DigCooldownSystem::CurrentDigDuration() const {
    return baseDigDuration / digSpeedMultiplier * float(DigMode_Static::MapCooldownMultiplier.value());
}

bool DigCooldownSystem::TryStartDig() {
    if (!CanDig()) return false;
    isDigging = true;
    // Fixed: speed, base duration and map factor don't change it.
    constexpr float withoutBar = 0.8f; // seconds
    if (progressBar) {
        Ref<DigMode_World_Config> world = DigMode_Static::CurrentWorld();
        // Looked up at the first rest that needs it, then kept. Without a tracker the ground's
        // name is that of depth 0.
        if (!_depthTracker) _depthTracker = get<IDepthTracker>();
        const std::string ground = world ? world->GroundName(_depthTracker ? _depthTracker->CurrentDepth() : 0) : "";
        progressBar->StartDigProgress(CurrentDigDuration(), Label(ground));
    } else
        clock = callAfter(withoutBar, &Self::Complete);
    OnDigStarted();
    return true;
}

void DigCooldownSystem::CancelDig() {
    // Cancelling when no rest runs sends no event.
    if (!std::exchange(isDigging, false)) return;
    if (progressBar) progressBar->StopDigProgress();
    clock.stop();
    OnDigCancelled();
}

void DigCooldownSystem::Complete() {
    // The flag falls before the event, so a listener can start the next rest at once.
    if (std::exchange(isDigging, false)) OnDigCompleted();
}

void DigCooldownSystem::SetDigSpeed(float multiplier) {
    if (multiplier > 0) digSpeedMultiplier = multiplier;
}

std::string DigCooldownSystem::GetDigSpeedDescription() const {
    if (digSpeedMultiplier > 1) return format("{0:F0}% faster", digSpeedMultiplier * 100);
    if (digSpeedMultiplier < 1) return format("{0:F0}% slower", 100 / digSpeedMultiplier);
    return "Normal speed";
}

} // namespace DiggerMode::Character::Movement
