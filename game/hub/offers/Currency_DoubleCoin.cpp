#include "game/hub/offers/Currency_DoubleCoin.h"

#include "game/hub/ads/AdsHelper.h"

DESCRIBE(Currency_DoubleCoin) { FIELDS(_btnClose, _btnNo, _btnReward) }

void Currency_DoubleCoin::onCreate() {
    for (const Ref<Button>& button : {_btnClose, _btnNo})
        if (button) button->_onClick.add(this, &Currency_DoubleCoin::Close);
    if (_btnReward) _btnReward->_onClick.add(this, &Currency_DoubleCoin::WatchAd);
}

void Currency_DoubleCoin::SetButtons(bool interactable) {
    for (const Ref<Button>& button : {_btnClose, _btnNo, _btnReward})
        if (button) button->setInteractable(interactable);
}

void Currency_DoubleCoin::WatchAd() {
    SetButtons(false);
    AdsHelper::ShowRewarded(
        [self = Ref<Currency_DoubleCoin>(this)](bool isRewarded) {
            if (self) self->HandleRewarded(isRewarded);
        },
        AdsPlacement::Morvane_UI_Gameplay_Morvane_ButtonDoubleCoin_Reward);
}

void Currency_DoubleCoin::HandleRewarded(bool isRewarded) {
    if (!isRewarded) return SetButtons(true);
    _isRewarded = true;
    if (_rewardCalculator) _rewardCalculator->DoubleReward();
    CloseForGood();
}

void Currency_DoubleCoin::Close() {
    if (!CanClose()) return;
    SetButtons(false);
    if (!_isRewarded)
        Popup()->onCloseEnd.add(
            this, [] { AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_popup_MoreCurrency_Close); });
    Popup()->Close();
}
