// Offers coins or gems for watching an ad.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/hub/shared/PopupPart.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"

class Currency_GetMore : public PopupPart {
    COMPONENT(Currency_GetMore, PopupPart)
    void onCreate() override;
    void SetButtons(bool interactable);
    void WatchAd();
    void HandleRewarded(bool isRewarded);
    void OnSpreadEnd(Event_Currency_SpreadEnd& event);
    void Close();

    Ref<Text> _txtCurrency;
    Ref<Button> _btnClose, _btnNo, _btnReward;
    CurrencyType _type = CurrencyType::Coin;
    bool _isRewarded = false;
};
