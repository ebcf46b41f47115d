/*
 * Fills in the steps of VideoOffer for doubling a climb's coins: which ad to show, what to pay and
 * when to close. The payment holds the calculator itself, not the window, and does nothing if none
 * was set.
 */
#include "game/hub/offers/Currency_DoubleCoin.h"

#include "game/hub/ads/AdsHelper.h"

DESCRIBE(Currency_DoubleCoin) {}

void Currency_DoubleCoin::ShowRewarded(std::function<void(bool)> callback) {
    AdsHelper::ShowRewarded(std::move(callback), AdsPlacement::Morvane_UI_Gameplay_Morvane_ButtonDoubleCoin_Reward);
}
std::function<void()> Currency_DoubleCoin::Reward() const {
    return [calculator = _rewardCalculator] {
        if (calculator) calculator->DoubleReward();
    };
}
void Currency_DoubleCoin::HandleRewarded(bool isRewarded) {
    VideoOffer::HandleRewarded(isRewarded);
    if (isRewarded) CloseForGood();
}
void Currency_DoubleCoin::ShowAfterRefusal() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_popup_MoreCurrency_Close);
}
