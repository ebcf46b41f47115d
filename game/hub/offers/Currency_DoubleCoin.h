// Offers to double the coins of a climb for watching an ad.
#pragma once
#include "game/hub/offers/VideoOffer.h"

// Whoever counts the coins that are to be doubled.
class ICoinRewardCalculator {
public:
    virtual ~ICoinRewardCalculator() = default;
    virtual double CurrentReward() const = 0; // not paid yet
    virtual bool HasDoubledReward() const = 0;
    virtual double CalculateReward(float height) const = 0; // displayed metres
    virtual void ResetReward() = 0;
    virtual void DoubleReward() = 0; // once for each reward

    Event<double> OnRewardChanged; // what a display shows
    Event<double> OnRewardCollected;
    Event<bool> OnRewardDoubledStatusChanged;
};

class Currency_DoubleCoin : public VideoOffer {
    COMPONENT(Currency_DoubleCoin, VideoOffer)
public:
    void SetRewardCalculator(Ref<ICoinRewardCalculator> calculator) { _rewardCalculator = calculator; }

private:
    void ShowRewarded(std::function<void(bool)> callback) override;
    std::function<void()> Reward() const override;
    void HandleRewarded(bool isRewarded) override;
    void ShowAfterRefusal() override;

    Ref<ICoinRewardCalculator> _rewardCalculator;
};
