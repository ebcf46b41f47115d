// Tells all that shows the player's climb whose climb it is, and lets it count.
#pragma once
#include "engine/scene/Component.h"

class HeightDisplayUI;
class RewardDisplayUI;
class WorldRewardUI;

class ClimbRewardManager : public Component {
    COMPONENT(ClimbRewardManager, Component)
    void onFirstFrame() override;

    // Those that a scene has.
    Ref<HeightDisplayUI> heightDisplayUI;
    Ref<RewardDisplayUI> rewardDisplayUI;
    Ref<WorldRewardUI> worldRewardUI;
    bool addComponentsToPlayerAtRuntime = true; // what measures and pays a climb, where he lacks it
};
