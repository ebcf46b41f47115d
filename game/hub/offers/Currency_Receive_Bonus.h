// Hands over a reward that an ad can multiply.
#pragma once
#include "engine/ui/elements/Image.h"
#include "game/hub/offers/BonusSlider.h"
#include "game/hub/shared/GameEnums.h"
#include "game/hub/shared/PopupPart.h"

class Currency_Receive_Bonus : public PopupPart {
    COMPONENT(Currency_Receive_Bonus, PopupPart)
public:
    void Construct(CurrencyType type, const std::string& value); // a compact number
    Ref<::Popup> Construct(CurrencyType type, double value);

private:
    void Show(CurrencyType type, std::string_view reward);
    void PayTo(CurrencyType type);

    Ref<BonusSlider> _bonusSlider;
    Ref<Text> _txtReward;
    Ref<Image> _imgIcon;
    EventCore::Token _payment = 0;
};
