// What the player's bomb is good for: wider craters and more coins.
#pragma once
#include "game/bomb/bombs/Bombs.h"
#include "game/dig/player/reward/DigReward.h"

namespace BombMode::Character::Movement {

class BombController;

class BombStatsController : public Component, public DiggerMode::Interfaces::IRewardStats {
    COMPONENT(BombStatsController, Component)
public:
    double GetCoinMultiplier() const override { return coinMultiplier; }

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void OnBombUpdated(Bomb::EventBombUpdated& event) {
        if (event.Config) ApplyStats(*event.Config);
    }
    void ApplyStats(const Bomb::BombConfig& bomb);

    Ref<BombController> bombController;
    float powerMultiplier = 1; // what its radius holds by now
    double coinMultiplier = 1;
};

} // namespace BombMode::Character::Movement
