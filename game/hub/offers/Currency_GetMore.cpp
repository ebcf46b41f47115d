#include "game/hub/offers/Currency_GetMore.h"

#include "engine/base/Format.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/shared/GameConstants.h"
#include "game/hub/wallet/DataCurrency.h"

using Game::DataCurrency;

DESCRIBE(Currency_GetMore) { FIELDS(_txtCurrency, _btnClose, _btnNo, _btnReward, _type) }

void Currency_GetMore::onCreate() {
    for (const Ref<Button>& button : {_btnClose, _btnNo})
        if (button) button->_onClick.add(this, &Currency_GetMore::Close);
    if (_btnReward) _btnReward->_onClick.add(this, &Currency_GetMore::WatchAd);
    if (_txtCurrency) _txtCurrency->setText("+" + DataCurrency::GetMoreValue(_type));
    StaticBus<Event_Currency_SpreadEnd>::Subscribe(this, &Currency_GetMore::OnSpreadEnd);
}

void Currency_GetMore::SetButtons(bool interactable) {
    for (const Ref<Button>& button : {_btnClose, _btnNo, _btnReward})
        if (button) button->setInteractable(interactable);
}

void Currency_GetMore::WatchAd() {
    SetButtons(false);
    AdsHelper::ShowRewarded(
        [self = Ref<Currency_GetMore>(this)](bool isRewarded) {
            if (self) self->HandleRewarded(isRewarded);
        },
        DataCurrency::GetPlacement(_type));
}

// The popup stays until the reward has arrived in its bar.
void Currency_GetMore::HandleRewarded(bool isRewarded) {
    if (!isRewarded) {
        SetButtons(true);
        return UINotificationText::Push(GameConstants::WatchRewardFailedMsg);
    }
    _isRewarded = true;
    double amount = UtilsNumber::ParseCompactNumber(DataCurrency::GetMoreValue(_type));
    UINotificationText::Push(GameConstants::WatchRewardSuccessMsg);
    CValue<double>& balance = DataCurrency::Get(_type);
    balance.setValue(balance.value() + amount);
    StaticBus<Event_Currency_SpreadStart>::Post(
        {{_type, amount, CurrencySpreadMode::FixedPoints, object().position(), true, false}});
}

void Currency_GetMore::OnSpreadEnd(Event_Currency_SpreadEnd& event) {
    if (event.Type == _type) CloseForGood();
}

void Currency_GetMore::Close() {
    if (!CanClose()) return;
    SetButtons(false);
    if (!_isRewarded)
        Popup()->onCloseEnd.add(this, [] {
            AdsHelper::ShowInterstitial(
                format("{0}_UI_popup_MoreCurrency_Close", nameOf(Game::DataMinigame::Type().value())));
        });
    Popup()->Close();
}
