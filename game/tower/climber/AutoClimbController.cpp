#include "game/tower/climber/AutoClimbController.h"

#include "engine/base/Log.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(AutoClimbController) {
    FIELDS(autoClimbInputValue)
    OPERATIONS(IsAutoClimbing)
}

void AutoClimbController::onCreate() {
    climbController = get<ClimbController>();
    if (!climbController) return logError("AutoClimbController requires a ClimbController on " + object().name());
    climbController->OnClimbEnd.add(this, &Self::StopAutoClimb);
}

bool AutoClimbController::CanStartAutoClimb() const {
    return !isAutoClimbing && climbController && climbController->IsInLadderZone();
}
void AutoClimbController::StartAutoClimb() {
    if (!CanStartAutoClimb()) return;
    isAutoClimbing = true;
    OnAutoClimbStateChanged(true);
}
void AutoClimbController::StopAutoClimb() {
    if (std::exchange(isAutoClimbing, false)) OnAutoClimbStateChanged(false);
}

float AutoClimbController::ClimbInput(float wish) const {
    if (!isAutoClimbing || std::abs(wish) > 0.1f) return wish;
    return climbController->CurrentLadderType() == LadderType::Reverse ? -autoClimbInputValue : autoClimbInputValue;
}

} // namespace RiridAzaDuvu::Character::Movement
