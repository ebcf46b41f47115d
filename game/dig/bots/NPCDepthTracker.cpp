/*
 * Turns a bot's height into a depth below his start, and tells listeners when that depth, its
 * maximum or his digging changes.
 */
#include "game/dig/bots/NPCDepthTracker.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCDepthTracker) {
    OPERATIONS(ResetDepth, ResetDigStatus, ResetMaxDepth, SetIsDigging, ForceSetDepth, ForceSetMaxDepth,
               SetDepthScalingEnabled)
}

void NPCDepthTracker::SetIsDigging(bool digs) {
    if (std::exchange(isDigging, digs) != digs) OnDigStatusChanged(digs);
}

void NPCDepthTracker::ResetDigStatus() { OnDigStatusChanged(isDigging = hasDug = false); }

void NPCDepthTracker::UpdateDepth(vec3 position) {
    const float depth = std::max(0.f, (startDepth - position.y) * depthMultiplier);
    // The change is measured from the last depth told, not from the last frame, so slow sinking
    // adds up until it passes the threshold.
    if (std::abs(depth - currentDepth) <= depthThreshold) return;
    currentDepth = depth;
    if (depth > depthThreshold && !hasDug) OnDigStatusChanged(hasDug = true);
    OnDepthChanged(currentDepth);
}

void NPCDepthTracker::ForceSetDepth(float depth) {
    currentDepth = std::max(0.f, depth);
    if (currentDepth > maxDepth) OnMaxDepthChanged(maxDepth = currentDepth);
    OnDepthChanged(currentDepth);
}

} // namespace DiggerMode::NPC
