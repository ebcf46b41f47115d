/*
 * Converts depth into an index of a ground texture and hands it to the DigController when it
 * changes. Depth arrives through the tracker's event, and the setters evaluate the current depth
 * again by themselves.
 */
#include "game/dig/player/dig/DepthBasedTextureController.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigController.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DepthBasedTextureController) {
    FIELDS(depthPerTexture, maxTextureIndex)
    OPERATIONS(SetDepthPerTexture, SetMaxTextureIndex)
}

void DepthBasedTextureController::onCreate() {
    // His own parents come first, so that a digger is served by his own parts; the search of the
    // world is only a fallback.
    digController = object().getAbove<Movement::DigController>();
    if (!digController) digController = World::find<Movement::DigController>();
    depthTracker = object().getAbove<Movement::IDepthTracker>();
    if (!depthTracker) depthTracker = World::find<Movement::DepthTracker>();
    const std::string who = "[DepthBasedTextureController] ";
    if (!digController) logError(who + "DigController not found! This component requires a DigController to work.");
    // Without a tracker there is nothing to listen to, so it ends here. Without a DigController it
    // goes on, and Evaluate returns early.
    if (!depthTracker) return logError(who + "DepthTracker not found! This component requires a DepthTracker to work.");
    depthTracker->OnDepthChanged.add(this, &Self::Evaluate);
}

void DepthBasedTextureController::SetDepthPerTexture(float metres) {
    // At least 1 metre, which keeps the division by it away from 0.
    depthPerTexture = std::max(1.f, metres);
    if (depthTracker) Evaluate(depthTracker->CurrentDepth());
}
void DepthBasedTextureController::SetMaxTextureIndex(int index) {
    maxTextureIndex = std::max(0, index);
    if (depthTracker) Evaluate(depthTracker->CurrentDepth());
}

void DepthBasedTextureController::Evaluate(float depth) {
    if (!digController) return;
    // With 100 metres each and 6 as the last, 250 gives 2 and 900 gives 6. Clamping comes before
    // the cast, so no depth can overflow the int.
    const int index = int(std::clamp(depth / std::max(1.f, depthPerTexture), 0.f, float(std::max(0, maxTextureIndex))));
    // The index starts at 0, so the controller hears nothing until another one is reached.
    if (index != std::exchange(currentTextureIndex, index)) digController->SetTextureIndex(index);
}

std::string DepthBasedTextureController::GetDepthRangeForTexture(int index) const {
    if (index < 0 || index > maxTextureIndex) return "Invalid texture index";
    const float from = depthPerTexture * float(index);
    // The last range has no end, since Evaluate keeps everything deeper at that index: by default
    // it starts at 600.
    return format("{0:F0}m - ", from) +
           (index == maxTextureIndex ? "∞" : format("{0:F0}m", from + depthPerTexture - 0.1f));
}

} // namespace DiggerMode::Character::UI
