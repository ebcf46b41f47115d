// What the player's pickaxe is good for: wider digs, shorter rests and more coins, and what flies at each stroke.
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
    void UpdateCurrentPickaxe(); // counts from now on

    // Given, and not called by the game yet
    void SetSpeedLimits(float minCooldown, float maxSpeed);
    void RecaptureBaseValues() { CaptureBaseValues(), ApplyStats(); }
    void ResetToInspectorBase(); // digs as with a factor of 1, until the next pickaxe

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void ValidateReferences();
    void CaptureBaseValues();
    void OnPickaxeUpdated(EventPickaxeUpdated& event) { Take(event.Config); }
    void Take(const Ref<PickaxeConfig>& pickaxe);
    void ApplyStats();
    void ShowStroke(vec3 place);

    float baseDigSize = 3, baseDigSpeed = 1; // with factors of 1; a size of 0 is the digger's own
    float minCooldownTime = 0.3f;            // seconds: no dig speed goes beyond 1 / this
    float maxSpeedMultiplier = 5;

    Ref<Character::Movement::DigController> digController;
    Ref<Character::Movement::DigControllerCooldownIntegration> cooldownIntegration;
    float powerMultiplier = 1, speedMultiplier = 1; // of the pickaxe
    double coinMultiplier = 1;
    std::string stroke; // its own impact
    Ref<PickaxeConfig> taken;
    bool isNew = false; // he has changed to it, and not struck yet
};

} // namespace DiggerMode::Pickaxe
