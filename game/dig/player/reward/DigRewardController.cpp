#include "game/dig/player/reward/DigRewardController.h"

#include "engine/base/Log.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/dig/player/reward/DigRewardCalculator.h"
#include "game/dig/player/reward/DigRewardPopupSpawner.h"
#include "game/hub/wallet/DataCurrency.h"

namespace DiggerMode::Character::Management {

DESCRIBE(DigRewardController) { FIELDS(currencyType) }

void DigRewardController::onCreate() {
    digController = get<Movement::IDigController>();
    rewardCalculator = get<DigRewardCalculator>();
    popupSpawner = get<UI::DigRewardPopupSpawner>();
}

void DigRewardController::onFirstFrame() {
    if (!digController) return logError("[DigRewardController] DigController not found! Reward system will not work.");
    digController->OnDigPerformed.add(this, &Self::HandleDigPerformed);
}

void DigRewardController::HandleDigPerformed(vec3 digPosition) {
    if (!rewardCalculator) return;
    const double amount = rewardCalculator->CalculateDigReward();
    Game::DataCurrency::earn(currencyType, amount);
    if (popupSpawner) popupSpawner->SpawnRewardPopup(digPosition, amount);
}

} // namespace DiggerMode::Character::Management
