/*
 * Keeps one set of depth settings and hands them to the tracker on the player. At the first frame
 * SetPlayerReference adds a tracker if there is none, ties the display to the player and has each
 * return to the surface reset the depth. The tracker isn't stored: questions and changes look it
 * up by the player's tag each time, so they reach whichever one he has at that moment.
 */
#include "game/dig/player/hud/DiggerDepthManager.h"

#include "engine/scene/World.h"
#include "game/dig/player/ReturnToSurfaceController.h"

namespace DiggerMode::Character::Management {

DESCRIBE(DiggerDepthManager) {
    FIELDS(depthDisplayUI, addComponentsToPlayerAtRuntime, depthMultiplier, depthThreshold, persistDigStatus,
           enableDepthScaling, depthInterval, digSizeReductionRate, cooldownIncreaseRate, minDigSizeMultiplier,
           maxCooldownMultiplier)
    OPERATIONS(ResetDepthTracking, SetDepthMultiplier, SetDepthThreshold, SetPersistDigStatus, SetDepthScalingEnabled,
               SetDepthInterval, SetDigSizeReductionRate, SetCooldownIncreaseRate, SetMinDigSizeMultiplier,
               SetMaxCooldownMultiplier)
}

Ref<Movement::IDepthTracker> DiggerDepthManager::Tracker() {
    return World::findByTag<Movement::IDepthTracker>("Player");
}
// Finds the concrete class alone, since the settings are passed on through it; a player with
// another kind of IDepthTracker still answers questions, but changes are just kept here.
Ref<Movement::DepthTracker> DiggerDepthManager::OwnTracker() {
    return World::findByTag<Movement::DepthTracker>("Player");
}

void DiggerDepthManager::onFirstFrame() { SetPlayerReference(World::findByTag("Player")); }

void DiggerDepthManager::SetPlayerReference(Ref<SceneObject> player) {
    if (!player) return;
    // A tracker that is already there keeps its own settings at this point.
    if (addComponentsToPlayerAtRuntime && !player->get<Movement::IDepthTracker>()) {
        Ref<Movement::DepthTracker> tracker = player->add<Movement::DepthTracker>();
        tracker->SetDepthMultiplier(depthMultiplier);
        tracker->SetDepthThreshold(depthThreshold);
        tracker->SetAlwaysShowDepth(true);
        PassOn(*tracker);
    }
    if (depthDisplayUI) depthDisplayUI->SetReferencesToPlayer(player);
    if (auto wayHome = player->get<ReturnToSurfaceController>()) {
        // Removed before it is added, so that giving the same player twice doesn't reset him twice
        // for each return.
        wayHome->OnReturnedToSurface.remove(this, &Self::ResetDepthTracking);
        wayHome->OnReturnedToSurface.add(this, &Self::ResetDepthTracking);
    }
}

// Hands over all six scaling settings, even when a setter has changed just one, so they also
// replace what a tracker brought along by the player had. Multiplier and threshold aren't among
// them and go by their own setters.
void DiggerDepthManager::PassOn(Movement::DepthTracker& tracker) const {
    tracker.SetDepthScalingEnabled(enableDepthScaling);
    tracker.SetDepthInterval(depthInterval);
    tracker.SetDigSizeReductionRate(digSizeReductionRate);
    tracker.SetCooldownIncreaseRate(cooldownIncreaseRate);
    tracker.SetMinDigSizeMultiplier(minDigSizeMultiplier);
    tracker.SetMaxCooldownMultiplier(maxCooldownMultiplier);
    tracker.ForceUpdateBaseValues();
}

void DiggerDepthManager::SetDepthMultiplier(float eachMetre) {
    // Held at 0.1 or more: 0 or a negative value becomes 0.1, so depth can't be scaled away or
    // turned round.
    depthMultiplier = std::max(0.1f, eachMetre);
    if (auto tracker = OwnTracker()) tracker->SetDepthMultiplier(depthMultiplier);
}
void DiggerDepthManager::SetDepthThreshold(float change) {
    depthThreshold = std::max(0.f, change);
    if (auto tracker = OwnTracker()) tracker->SetDepthThreshold(depthThreshold);
}

void DiggerDepthManager::ResetDepthTracking() {
    Ref<Movement::IDepthTracker> tracker = Tracker();
    if (!tracker) return;
    tracker->ResetDepth();
    tracker->ResetDigStatus();
}

std::string DiggerDepthManager::GetDepthScalingInfo() const {
    Ref<Movement::IDepthTracker> tracker = Tracker();
    return tracker ? tracker->GetDepthScalingDisplayText() : "No depth tracker found";
}

} // namespace DiggerMode::Character::Management
