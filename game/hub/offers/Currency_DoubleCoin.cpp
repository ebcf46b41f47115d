#include "game/hub/offers/Currency_DoubleCoin.h"

#include "game/hub/ads/AdsHelper.h"

DESCRIBE(Currency_DoubleCoin) {}

void Currency_DoubleCoin::ShowRewarded(std::function<void(bool)> callback) {
    AdsHelper::ShowRewarded(std::move(callback), AdsPlacement::Morvane_UI_Gameplay_Morvane_ButtonDoubleCoin_Reward);
}
void Currency_DoubleCoin::HandleRewarded(bool isRewarded) {
    VideoOffer::HandleRewarded(isRewarded);
    if (!isRewarded) return;
    if (_rewardCalculator) _rewardCalculator->DoubleReward();
    CloseForGood();
}
void Currency_DoubleCoin::ShowAfterRefusal() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_popup_MoreCurrency_Close);
}
