// How high the player has climbed, and what that is worth so far. A video doubles it, once for each climb.
#pragma once
#include "engine/ui/elements/Text.h"

class Currency_DoubleCoin;
class GoalArea;
class Template;

namespace RiridAzaDuvu::Character::Movement {
class CoinRewardCalculator;
class HeightTracker;
} // namespace RiridAzaDuvu::Character::Movement

class RewardDisplayUI : public Component {
    COMPONENT(RewardDisplayUI, Component)
public:
    void SetReferencesToPlayer(const SceneObject& player);
    void OnDoubleRewardButtonClicked();
    void UpdateRewardUI(double reward);
    void UpdateRewardVisibility(bool visible);
    bool ShouldShowReward() const;

private:
    void onCreate() override;
    void onFrame() override;

    Ref<SceneObject> rewardPanel; // seen while there is something to gain
    Ref<Text> rewardText, heightText;
    std::string heightFormat = "{0:0}m";
    Ref<SceneObject> doubleRewardButton;      // seen while he holds the ladder: later it may be too late
    Ref<Template> doubleRewardPopupPrototype; // carries a Currency_DoubleCoin

    Ref<RiridAzaDuvu::Character::Movement::CoinRewardCalculator> rewardCalculator;
    Ref<RiridAzaDuvu::Character::Movement::HeightTracker> heightTracker;
    std::vector<Ref<GoalArea>> goalAreas;
    Ref<Currency_DoubleCoin> offer; // while it is open
};
