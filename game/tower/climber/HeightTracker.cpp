/*
 * Measures the height in each frame, keeps the greatest one, and notes whether a climb has ever
 * started.
 */
#include "game/tower/climber/HeightTracker.h"

#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(HeightTracker) {
    FIELDS(heightMultiplier)
    OPERATIONS(CurrentHeight, MaxHeight, HasClimbed)
}

void HeightTracker::onCreate() {
    startHeight = object().position().y;
    climbController = get<ClimbController>();
    if (climbController) climbController->OnClimbStart.add(this, [this] { hasClimbed = true; });
}

void HeightTracker::onFrame() {
    currentHeight = std::max(0.f, HeightOf(object()));
    maxHeight = std::max(maxHeight, currentHeight);
    // Sent in each frame, changed or not, and after both heights are set, so that listeners read
    // fresh values.
    OnHeightChanged(currentHeight);
}

bool HeightTracker::IsClimbing() const { return climbController && climbController->IsClimbing(); }

} // namespace RiridAzaDuvu::Character::Movement
