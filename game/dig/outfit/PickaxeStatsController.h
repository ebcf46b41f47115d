// What the player's pickaxe is good for: wider digs, shorter rests and more coins.
#pragma once
#include "game/dig/outfit/Pickaxes.h"
#include "game/dig/player/reward/DigReward.h"

namespace DiggerMode::Character::Movement {
class DigController;
class DigControllerCooldownIntegration;
} // namespace DiggerMode::Character::Movement

namespace DiggerMode::Pickaxe {

class PickaxeStatsController : public Component, public Interfaces::IRewardStats {
    COMPONENT(PickaxeStatsController, Component)
public:
    double GetCoinMultiplier() const override { return coinMultiplier; }

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void OnPickaxeUpdated(EventPickaxeUpdated& event) { ApplyStats(*event.Config); }
    void ApplyStats(const PickaxeConfig& pickaxe);

    float baseDigSize = 3, baseDigSpeed = 1; // with factors of 1
    float minCooldownTime = 0.3f;            // seconds: no dig speed goes beyond 1 / this
    float maxSpeedMultiplier = 5;

    Ref<Character::Movement::DigController> digController;
    Ref<Character::Movement::DigControllerCooldownIntegration> cooldownIntegration;
    double coinMultiplier = 1;
};

} // namespace DiggerMode::Pickaxe
