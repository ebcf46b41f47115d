/*
 * Measures the height above a start taken in onCreate() or by ResetHeight(), tells listeners of
 * changes and new records, and remembers whether he has climbed. The position is read in each
 * frame; ladder, jump and landing come in through events.
 */
#include "game/tower/climber/TowerHeightTracker.h"

#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/PlayerMovement.h"
#include "game/tower/worlds/MRV_Static.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(HeightTracker) {
    FIELDS(heightMultiplier, heightThreshold, alwaysShowHeight, persistClimbStatus)
    OPERATIONS(CurrentHeight, MaxHeight, HasClimbed, ResetHeight, ResetClimbStatus)
}

void HeightTracker::onCreate() {
    startHeight = object().position().y;
    climbController = get<ClimbController>();
    if (climbController) {
        climbController->OnClimbStart.add(this, [this] { hasClimbed = true; });
        // Stays true after he lets go, until ResetClimbStatus() clears hasClimbed.
        climbController->OnClimbingStateChanged.add(this, [this] { OnClimbStatusChanged(IsClimbing() || hasClimbed); });
    }
    if (Ref<PlayerMovement> movement = get<PlayerMovement>())
        movement->OnClimbJump.add(this, [this] { MRV_Static::OnJumpOffLadderInHeight(CurrentHeight()); });
    if (Ref<CharacterMotor> motor = get<CharacterMotor>())
        motor->OnLanded.add(this, [this](bool) {
            if (!persistClimbStatus && hasClimbed) ResetClimbStatus();
        });
}

void HeightTracker::UpdateHeight(vec3 position) {
    // From a start at 2, a place at 5 gives 3 * 4 = 12 displayed metres with a multiplier of 4.
    // The raw value may be below 0; CurrentHeight() tells 0 then.
    const float height = (position.y - startHeight) * heightMultiplier;
    // Compared with the last height kept, not the last frame's, so small steps add up until they
    // pass the threshold.
    if (!alwaysShowHeight && std::abs(height - currentHeight) <= heightThreshold) return;
    currentHeight = height;
    OnHeightChanged(CurrentHeight());
    if (height <= maxHeight) return;
    maxHeight = height;
    OnMaxHeightChanged(maxHeight);
}

void HeightTracker::ResetHeight() {
    startHeight = object().position().y;
    currentHeight = maxHeight = 0;
    OnHeightChanged(0);
    OnMaxHeightChanged(0);
    ResetClimbStatus();
}
void HeightTracker::ResetClimbStatus() {
    hasClimbed = false;
    OnClimbStatusChanged(false);
}

bool HeightTracker::IsClimbing() const { return climbController && climbController->IsClimbing(); }

} // namespace RiridAzaDuvu::Character::Movement
