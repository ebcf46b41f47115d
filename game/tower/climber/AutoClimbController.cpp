/*
 * Keeps a switch for climbing by itself and turns it into climb input. The switch goes on only in
 * a ladder zone and goes off when the climb ends or the zone is left. Listeners hear of real
 * changes only. GetAutoClimbInput gives way to the player's stick without turning the switch off,
 * so the climb goes on when he lets go.
 */
#include "game/tower/climber/AutoClimbController.h"

#include "engine/base/Log.h"
#include "game/tower/climber/InputProviders.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(AutoClimbController) {
    FIELDS(autoClimbInputValue, enableAutoClimbOnLadderEnter)
    OPERATIONS(IsAutoClimbing, StartAutoClimb, StartAutoClimbWithFreeUse, UseFreeAutoClimb, StopAutoClimb,
               ToggleAutoClimb, SetAutoClimbSpeed, SetEnableAutoClimbOnLadderEnter)
}

void AutoClimbController::onCreate() {
    climbController = get<ClimbController>();
    inputProvider = InputProviderFactory::GetExistingBaseInputProvider(&object());
    if (!climbController || !inputProvider)
        return logError("AutoClimbController requires a ClimbController and an IInputProvider on " + object().name());
    climbController->OnClimbEnd.add(this, &Self::StopAutoClimb);
    climbController->OnLadderZoneChanged.add(this, [this](bool inZone) {
        if (!inZone) StopAutoClimb();
        if (inZone && enableAutoClimbOnLadderEnter) StartAutoClimb();
    });
}

bool AutoClimbController::CanStartAutoClimb() const {
    return !isAutoClimbing && climbController && climbController->IsInLadderZone();
}
LadderType AutoClimbController::CurrentLadderType() const {
    return climbController ? climbController->CurrentLadderType() : LadderType::Normal;
}
void AutoClimbController::StartAutoClimb() {
    if (!CanStartAutoClimb()) return;
    isAutoClimbing = true;
    OnAutoClimbStateChanged(true);
}
void AutoClimbController::StartAutoClimbWithFreeUse() {
    // Checked before the use is announced, so that no free climb is spent where none can start.
    if (!CanStartAutoClimb()) return;
    UseFreeAutoClimb();
    StartAutoClimb();
}
void AutoClimbController::StopAutoClimb() {
    // The climb's end and leaving the zone may both call this; only the first finds the switch on
    // and raises the event.
    if (std::exchange(isAutoClimbing, false)) OnAutoClimbStateChanged(false);
}

float AutoClimbController::GetAutoClimbInput() const {
    const bool hasWish = inputProvider && std::abs(inputProvider->GetClimbInput()) > ownWish;
    // The order matters: the switch can only be on if there was a climbController, so it is not
    // touched without one.
    if (!isAutoClimbing || hasWish || !climbController->IsClimbing()) return 0;
    // On a reverse ladder the sign turns: a value of 1 becomes -1.
    return CurrentLadderType() == LadderType::Reverse ? -autoClimbInputValue : autoClimbInputValue;
}

} // namespace RiridAzaDuvu::Character::Movement
