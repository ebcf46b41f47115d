/*
 * Joins digging to the wallet: each OnDigPerformed has its worth calculated, earned and then
 * shown. What content leaves empty is taken from the same object at creation, and the first frame
 * begins to listen. Calculator and spawner can be missing, but without a digController nothing is
 * heard.
 */
#include "game/dig/player/reward/DigRewardController.h"

#include "engine/base/Log.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/hub/wallet/DataCurrency.h"

namespace DiggerMode::Character::Management {

DESCRIBE(DigRewardController) { FIELDS(digController, rewardCalculator, popupSpawner, currencyType) }

void DigRewardController::onCreate() {
    if (!digController) digController = get<Movement::IDigController>();
    if (!rewardCalculator) rewardCalculator = get<Interfaces::IDigRewardCalculator>();
    if (!popupSpawner) popupSpawner = get<Interfaces::IDigRewardPopupSpawner>();
}

void DigRewardController::onFirstFrame() {
    if (!digController) return logError("[DigRewardController] DigController not found! Reward system will not work.");
    digController->OnDigPerformed.add(this, &Self::HandleDigPerformed);
}

void DigRewardController::HandleDigPerformed(vec3 digPosition) {
    // Without a worth there is nothing to show either, so the popup is left out too.
    if (!rewardCalculator) return;
    const double amount = rewardCalculator->CalculateDigReward(digPosition, digController->DigPower());
    // Paid before it is shown, so the money doesn't depend on a popup.
    Game::DataCurrency::earn(currencyType, amount);
    if (popupSpawner) popupSpawner->SpawnRewardPopup(digPosition, amount);
}

} // namespace DiggerMode::Character::Management
