// Pays the player for the height from which he lets go of a ladder, as soon as he stands at its foot.
#pragma once
#include "engine/tween/Tween.h"
#include "game/hub/offers/Currency_DoubleCoin.h"
#include "game/hub/wallet/PaysLater.h"

namespace RiridAzaDuvu::Character::Movement {

class CharacterMotor;
class HeightTracker;

class CoinRewardCalculator : public PaysLater, public ICoinRewardCalculator {
    COMPONENT(CoinRewardCalculator, PaysLater)
public:
    double CurrentReward() const override;
    bool HasDoubledReward() const override { return rewardMultiplier > 1; }
    double CalculateReward(float height) const override;
    void ResetReward() override;
    void DoubleReward() override;
    // On top of what the height pays; displays count up to them.
    void AddExtraCoinReward(double amount);
    void SetExtraCoinReward(double amount);

    // Given, and not called by the game yet
    double ExtraCoinReward() const { return extraCoinReward; }

private:
    void onCreate() override;
    double Owed() const override;
    void onFrame() override;
    void OnHeightChanged(float height);
    void OnLanded();
    void SetReward(double coins);
    bool CanCollect() const;
    void Collect();
    Task<> OfferBonus();

    double baseCoinRewardPerMeter = 10, minimumReward = 5;
    float heightThreshold = 1;                // displayed metres that pay nothing
    float rewardCollectionDelay = 0.5f;       // seconds from the landing on ...
    bool collectRewardOnGround = true;        // ... or else at once
    bool requireGroundedForCollection = true; // not in mid-air, if he has jumped again

    Ref<HeightTracker> heightTracker;
    Ref<CharacterMotor> characterMotor;
    double currentReward = 0; // for the height
    double rewardMultiplier = 1;
    double extraCoinReward = 0, shownExtra = 0;
    Tween counting;                  // from the one to the other
    bool isJumping = false;          // off a ladder, or off something that it led to
    std::optional<float> collecting; // seconds until it is paid
    double bonus = 0;                // coins that the next offer pays
};

} // namespace RiridAzaDuvu::Character::Movement
