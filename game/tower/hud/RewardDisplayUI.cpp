#include "game/tower/hud/RewardDisplayUI.h"

#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/HeightTracker.h"

DESCRIBE(RewardDisplayUI) {
    NEEDED(rewardPanel, rewardText, heightText)
    FIELDS(heightFormat)
}

void RewardDisplayUI::onFirstFrame() {
    rewardPanel->setActive(false);
    Ref<SceneObject> player = World::findByTag("Player");
    if (!player) return;
    rewardCalculator = player->get<RiridAzaDuvu::Character::Movement::CoinRewardCalculator>();
    heightTracker = player->get<RiridAzaDuvu::Character::Movement::HeightTracker>();
}

void RewardDisplayUI::onFrame() {
    if (!rewardCalculator || !heightTracker) return;
    const double reward = rewardCalculator->CurrentReward();
    rewardPanel->setActive(reward > 0);
    if (reward <= 0) return;
    rewardText->setText(UtilsNumber::Format(reward));
    heightText->setText(format(heightFormat, heightTracker->CurrentHeight()));
}
