// Tells all that shows the player's climb whose climb it is.
#pragma once
#include "engine/scene/Component.h"

class RewardDisplayUI;
class WorldRewardUI;

class ClimbRewardManager : public Component {
    COMPONENT(ClimbRewardManager, Component)
    void onFirstFrame() override;

    Ref<RewardDisplayUI> rewardDisplayUI;
    Ref<WorldRewardUI> worldRewardUI;
};
