#include "game/hub/offers/Currency_Receive_Bonus.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/wallet/FactoryCurrency.h"

DESCRIBE(Currency_Receive_Bonus) { NEEDED(_bonusSlider, _txtReward, _imgIcon) }

static bool isBonus(CurrencyType type) { return type == CurrencyType::Coin || type == CurrencyType::Gem; }

void Currency_Receive_Bonus::Construct(CurrencyType type, const std::string& value) {
    if (isBonus(type)) _bonusSlider->ConstructString(BonusType(type), {value});
    Show(type, value);
}
Ref<Popup> Currency_Receive_Bonus::Construct(CurrencyType type, double value) {
    if (isBonus(type)) _bonusSlider->ConstructNoDelay(BonusType(type), {value});
    Show(type, UtilsNumber::FormatPoint_CompactRounded(value, 2));
    return Popup();
}
void Currency_Receive_Bonus::Show(CurrencyType type, std::string_view reward) {
    PayTo(type);
    _txtReward->setText(reward);
    _imgIcon->setSprite(FactoryCurrency::GetInfo(type).ThumbnailSmall);
}

void Currency_Receive_Bonus::PayTo(CurrencyType type) {
    _bonusSlider->EventReward.remove(_payment);
    _payment = _bonusSlider->EventReward.add([self = Ref<Currency_Receive_Bonus>(this), type,
                                              minigame = Game::DataMinigame::Type().value()](double amount, vec3) {
        Game::DataCurrency::earn(minigame, type, amount);
        if (!self || !self->Popup()) return;
        self->Popup()->onCloseStart.add(
            [type, amount] { flyToWallet(type, amount, vec3(0), CurrencySpreadMode::Random); });
        self->CloseForGood();
    });
}

// Here because the wallet knows no offers.
Ref<Currency_Receive_Bonus> FactoryCurrency::CreateBonus() {
    Ref<Popup> popup = PopupManager::Create(ReceiveBonus());
    return popup ? popup->get<Currency_Receive_Bonus>() : nullptr;
}
