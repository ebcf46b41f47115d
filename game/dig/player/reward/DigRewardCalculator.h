// The worth of a dig: a base that grows with the tool, the pets and the world.
#pragma once
#include "game/dig/player/reward/DigReward.h"

namespace DiggerMode::Character::Management {

class DigRewardCalculator : public Component, public Interfaces::IDigRewardCalculator {
    COMPONENT(DigRewardCalculator, Component)
public:
    double CalculateDigReward(vec3, float) const override; // the same everywhere, for holes of all sizes

    // Given, and not called by the game yet
    void SetBaseReward(double coins) { baseReward = std::max(0.0, coins); }

private:
    void onCreate() override;

    double baseReward = 10;
    Ref<Interfaces::IRewardStats> toolStatsController, petStatsController;
};

} // namespace DiggerMode::Character::Management
