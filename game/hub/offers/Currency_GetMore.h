// Offers coins or gems for watching an ad.
#pragma once
#include "game/hub/offers/VideoOffer.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"

class Text;

class Currency_GetMore : public VideoOffer {
    COMPONENT(Currency_GetMore, VideoOffer)
    void onCreate() override;
    void ShowRewarded(std::function<void(bool)> callback) override;
    std::function<void()> Reward() const override;
    void HandleRewarded(bool isRewarded) override;
    void ShowAfterRefusal() override;
    void Celebrate();
    void OnSpreadEnd(Event_Currency_SpreadEnd& event);

    Ref<Text> _txtCurrency;
    Ref<SceneObject> _prize, _tick;
    std::vector<Ref<SceneObject>> _question; // all that asks for an answer
    CurrencyType _type = CurrencyType::Coin;
};
