// Offers to double the coins of a climb for watching an ad.
#pragma once
#include "engine/ui/Button.h"
#include "game/hub/shared/PopupPart.h"

// Whoever counts the coins that are to be doubled.
class ICoinRewardCalculator {
public:
    virtual ~ICoinRewardCalculator() = default;
    virtual void DoubleReward() = 0; // once for each reward
};

class Currency_DoubleCoin : public PopupPart {
    COMPONENT(Currency_DoubleCoin, PopupPart)
public:
    void SetRewardCalculator(Ref<ICoinRewardCalculator> calculator) { _rewardCalculator = calculator; }

private:
    void onCreate() override;
    void SetButtons(bool interactable);
    void WatchAd();
    void HandleRewarded(bool isRewarded);
    void Close();

    Ref<Button> _btnClose, _btnNo, _btnReward;
    bool _isRewarded = false;
    Ref<ICoinRewardCalculator> _rewardCalculator;
};
