/*
 * Keeps the reward panel and the button for doubling in step with the player's climb.
 * SetReferencesToPlayer() connects it to his tracker and calculator. From then on a changed reward
 * sets its text and the panel, while the height and the button are brought up to date each frame.
 * An open offer is remembered, so that it can be closed when doubling is no longer possible.
 */
#include "game/tower/hud/RewardDisplayUI.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/PopupManager.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/CupRewardArea.h"
#include "game/tower/climber/TowerHeightTracker.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(RewardDisplayUI) {
    NEEDED(rewardPanel, rewardText, heightText, doubleRewardButton, doubleRewardPopupPrototype)
    FIELDS(heightFormat)
    OPERATIONS(OnDoubleRewardButtonClicked, UpdateRewardUI, UpdateRewardVisibility)
}

void RewardDisplayUI::onCreate() {
    UpdateRewardVisibility(false);
    doubleRewardButton->setActive(false);
    // Looked up just once; ShouldShowReward() skips an area that is gone by then.
    goalAreas = World::findAll<GoalArea>(true);
}

void RewardDisplayUI::SetReferencesToPlayer(const SceneObject& player) {
    // Without this, the calculator of an earlier player would go on writing his rewards here.
    if (rewardCalculator) rewardCalculator->OnRewardChanged.remove(this, &Self::UpdateRewardUI);
    heightTracker = player.get<HeightTracker>();
    rewardCalculator = player.get<CoinRewardCalculator>();
    // Used unchecked, so the player must have his CoinRewardCalculator before he is handed over.
    rewardCalculator->OnRewardChanged.add(this, &Self::UpdateRewardUI);
}

void RewardDisplayUI::UpdateRewardUI(double reward) {
    rewardText->setText(UtilsNumber::Format(reward));
    UpdateRewardVisibility(ShouldShowReward());
}

bool RewardDisplayUI::ShouldShowReward() const {
    return rewardCalculator && rewardCalculator->CurrentReward() > 0 &&
           (heightTracker->IsClimbing() || heightTracker->HasClimbed() ||
            std::ranges::any_of(goalAreas, [](const auto& area) { return area && area->PlayerInArea(); }));
}
void RewardDisplayUI::UpdateRewardVisibility(bool visible) { rewardPanel->setActive(visible); }

void RewardDisplayUI::onFrame() {
    // Frames may pass before SetReferencesToPlayer() is called, and until then there is nothing to
    // read.
    if (!rewardCalculator || !heightTracker) return;
    heightText->setText(format(heightFormat, heightTracker->CurrentHeight()));
    // Worked out once for two uses: it shows the button, and when it turns false it also closes an
    // offer that is still open.
    const bool canDouble =
        heightTracker->IsClimbing() && rewardCalculator->CurrentReward() > 0 && !rewardCalculator->HasDoubledReward();
    doubleRewardButton->setActive(canDouble);
    // Keys reach the game behind a popup: nobody shall watch a video for a climb that is over.
    if (!canDouble && offer) std::exchange(offer, nullptr)->CloseForGood();
}

void RewardDisplayUI::OnDoubleRewardButtonClicked() {
    offer = PopupManager::Create<Currency_DoubleCoin>(doubleRewardPopupPrototype);
    if (offer) offer->SetRewardCalculator(rewardCalculator);
}
