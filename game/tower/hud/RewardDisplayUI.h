// How high the player has climbed, and what that is worth so far.
#pragma once
#include "engine/ui/elements/Text.h"

namespace RiridAzaDuvu::Character::Movement {
class CoinRewardCalculator;
class HeightTracker;
} // namespace RiridAzaDuvu::Character::Movement

class RewardDisplayUI : public Component {
    COMPONENT(RewardDisplayUI, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<SceneObject> rewardPanel; // seen while there is something to gain
    Ref<Text> rewardText, heightText;
    std::string heightFormat = "{0:0}m";

    Ref<RiridAzaDuvu::Character::Movement::CoinRewardCalculator> rewardCalculator;
    Ref<RiridAzaDuvu::Character::Movement::HeightTracker> heightTracker;
};
