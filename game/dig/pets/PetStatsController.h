// What the pets that go along add to each dig of their player.
#pragma once
#include "game/dig/player/reward/DigReward.h"

namespace DiggerMode::Pet {

class PetStatsController : public Component, public Interfaces::IRewardStats {
    COMPONENT(PetStatsController, Component)
public:
    double GetCoinMultiplier() const override { return finalCoinMultiplier; }
    void RecalculateStats();

private:
    void onEnable() override;
    void onDisable() override;

    double baseCoinMultiplier = 1; // without pets
    double finalCoinMultiplier = 1;
};

} // namespace DiggerMode::Pet
