#include "game/tower/hud/RewardDisplayUI.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/PopupManager.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/HeightTracker.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(RewardDisplayUI) {
    NEEDED(rewardPanel, rewardText, heightText, doubleRewardButton, doubleRewardPopupPrototype)
    FIELDS(heightFormat)
    OPERATIONS(OnDoubleRewardButtonClicked)
}

void RewardDisplayUI::onCreate() {
    rewardPanel->setActive(false);
    doubleRewardButton->setActive(false);
}

void RewardDisplayUI::SetReferencesToPlayer(const SceneObject& player) {
    heightTracker = player.get<HeightTracker>();
    rewardCalculator = player.get<CoinRewardCalculator>();
    rewardCalculator->OnRewardChanged.add(this, &Self::UpdateRewardUI);
}

void RewardDisplayUI::UpdateRewardUI(double reward) {
    rewardPanel->setActive(reward > 0);
    rewardText->setText(UtilsNumber::Format(reward));
}

void RewardDisplayUI::onFrame() {
    if (!rewardCalculator || !heightTracker) return;
    heightText->setText(format(heightFormat, heightTracker->CurrentHeight()));
    doubleRewardButton->setActive(heightTracker->IsClimbing() && rewardCalculator->CurrentReward() > 0 &&
                                  !rewardCalculator->HasDoubledReward());
}

void RewardDisplayUI::OnDoubleRewardButtonClicked() {
    Ref<Popup> popup = PopupManager::Create(doubleRewardPopupPrototype);
    if (auto offer = popup ? popup->get<Currency_DoubleCoin>() : nullptr) offer->SetRewardCalculator(rewardCalculator);
}
