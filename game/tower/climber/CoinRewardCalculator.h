// Pays the player for the height from which he lets go of a ladder, as soon as he stands at its foot.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::Movement {

class CharacterMotor;
class HeightTracker;

class CoinRewardCalculator : public Component {
    COMPONENT(CoinRewardCalculator, Component)
public:
    Event<double> OnRewardChanged;
    Event<double> OnRewardCollected;

    double CurrentReward() const { return currentReward; } // coins, not paid yet
    double CalculateReward(float height) const;            // displayed metres

private:
    void onCreate() override;
    void onFrame() override;
    void OnHeightChanged(float height);
    void OnLanded();
    void SetReward(double coins);
    void Collect();
    void OfferBonus();

    double baseCoinRewardPerMeter = 10, minimumReward = 5;
    float rewardCollectionDelay = 0.5f; // seconds from the landing on

    Ref<HeightTracker> heightTracker;
    Ref<CharacterMotor> characterMotor;
    double currentReward = 0;
    bool isJumping = false;          // off a ladder, or off something that it led to
    std::optional<float> collecting; // seconds until it is paid
    double bonus = 0;                // coins that the next offer pays
};

} // namespace RiridAzaDuvu::Character::Movement
