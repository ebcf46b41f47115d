// Hands over a reward that an ad can multiply. Who leaves the scene or the game before he has taken it has it all the
// same, and an ad that ends later adds only what is still missing.
#pragma once
#include "game/hub/shared/CurrencyType.h"
#include "game/hub/shared/PopupPart.h"

class BonusSlider;
class Image;
class Text;

class Currency_Receive_Bonus : public PopupPart {
    COMPONENT(Currency_Receive_Bonus, PopupPart)
public:
    void Construct(CurrencyType type, const std::string& value); // a compact number
    Ref<::Popup> Construct(CurrencyType type, double value);

private:
    void onCreate() override;
    void onDestroy() override { GiveAsItIs(); }
    void Show(CurrencyType type, double value, std::string_view reward);
    void CountUp(double value, std::string reward);
    void PayTo(CurrencyType type);
    void GiveAsItIs(); // nothing more when it was taken

    Ref<BonusSlider> _bonusSlider;
    Ref<Text> _txtReward;
    Ref<Image> _imgIcon;
    EventCore::Token _payment = 0;
    std::function<void(double)> _pay; // up to that amount
    double _plain = 0;
};
