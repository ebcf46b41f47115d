// What the pets that go along add to each dig of their player.
#pragma once
#include "game/dig/player/reward/DigReward.h"

namespace DiggerMode::Pet {

class PetStatsController : public Component, public Interfaces::IRewardStats {
    COMPONENT(PetStatsController, Component)
public:
    double GetCoinMultiplier() const override;

private:
    double baseCoinMultiplier = 1; // without pets
};

} // namespace DiggerMode::Pet
