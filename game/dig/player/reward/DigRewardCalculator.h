// The worth of a dig: a base that grows with the tool, the pets and the world.
#pragma once
#include "game/dig/player/reward/DigReward.h"

namespace DiggerMode::Character::Management {

class DigRewardCalculator : public Component {
    COMPONENT(DigRewardCalculator, Component)
public:
    double CalculateDigReward() const; // coins

private:
    void onCreate() override;

    double baseReward = 10;
    Ref<Interfaces::IRewardStats> toolStatsController, petStatsController;
};

} // namespace DiggerMode::Character::Management
