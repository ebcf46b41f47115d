/*
 * Shows a reward, notes it as owed and pays it through one closure that remembers how much it has
 * given. The slider's event calls it with the amount taken; pausing, quitting or destroying the
 * window calls it with the plain amount. In whatever order these come, the total is the largest
 * amount asked for, not their sum.
 */
#include "game/hub/offers/Currency_Receive_Bonus.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/components/AppCallback.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/offers/BonusSlider.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/wallet/FactoryCurrency.h"

DESCRIBE(Currency_Receive_Bonus) { NEEDED(_bonusSlider, _txtReward, _imgIcon) }

// BonusType is cast from these two, so both enums must give Coin and Gem the same numbers.
static bool isBonus(CurrencyType type) { return type == CurrencyType::Coin || type == CurrencyType::Gem; }

void Currency_Receive_Bonus::onCreate() {
    Ref<AppCallback> app = AppCallback::Instance();
    if (!app) return;
    auto leave = [this](bool isGoing) {
        // Coming back from a pause does nothing. Several pauses, or a pause and then a quit, pay
        // once, since _pay adds only what is missing.
        if (isGoing) GiveAsItIs();
    };
    app->EventApplicationPause.add(this, leave);
    app->EventApplicationQuit.add(this, [leave] { leave(true); });
}

void Currency_Receive_Bonus::Construct(CurrencyType type, const std::string& value) {
    if (isBonus(type)) _bonusSlider->ConstructString(BonusType(type), {value});
    Show(type, UtilsNumber::ParseCompactNumber(value), value);
}
Ref<Popup> Currency_Receive_Bonus::Construct(CurrencyType type, double value) {
    if (isBonus(type)) _bonusSlider->ConstructNoDelay(BonusType(type), {value});
    Show(type, value, UtilsNumber::FormatPoint_CompactRounded(value, 2));
    return Popup();
}
void Currency_Receive_Bonus::Show(CurrencyType type, double value, std::string_view reward) {
    // Set before PayTo, which notes it as owed. Halves go to the even neighbour, as in the slider:
    // 2.5 is paid as 2 whether the player claims it or leaves.
    _plain = std::nearbyint(value); // as the slider gives it
    PayTo(type);
    _imgIcon->setSprite(FactoryCurrency::GetInfo(type).ThumbnailSmall);
    CountUp(value, std::string(reward));
}

void Currency_Receive_Bonus::CountUp(double value, std::string reward) {
    constexpr float seconds = 0.7f;
    tween(numberTo(this, 0, 1, seconds,
                   [=, this](float part) {
                       // The last step shows the given text itself rather than a formatted
                       // product, and is the one that makes the icon jump.
                       const bool isThere = part == 1;
                       _txtReward->setText(isThere ? reward : UtilsNumber::FormatPoint_CompactRounded(value * part, 2));
                       if (isThere) tween(punchScale(_imgIcon->object().parent(), vec3(0.2f), 0.4f, 5)).unscaled();
                   })
              .ease(Ease::OutQuad))
        .unscaled();
}

void Currency_Receive_Bonus::PayTo(CurrencyType type) {
    // The amount paid is shared, because _pay and the listener below hold separate copies of this
    // closure. With 100 paid on leaving, an ad that then gives 300 adds 200; with 300 paid first,
    // the plain 100 adds nothing.
    _pay = [type, minigame = Game::DataMinigame::Type().value(), paid = std::make_shared<double>(0)](double amount) {
        if (amount > *paid) Game::DataCurrency::earn(minigame, type, amount - std::exchange(*paid, amount));
        // Settles the debt even when nothing was added.
        Game::DataCurrency::owe("offer", type, 0);
    };
    Game::DataCurrency::owe("offer", type, _plain);
    // A second Construct replaces the listener of the first; with both in place, one claim would
    // be paid twice.
    _bonusSlider->EventReward.remove(_payment);
    // Added without an owner, so it hears of an ad that ends after the window is gone. Hence it
    // carries its own copy of _pay and pays before it looks for the window, which it needs for the
    // flight and the closing alone.
    _payment = _bonusSlider->EventReward.add(
        [self = Ref<Currency_Receive_Bonus>(this), type, pay = _pay](double amount, vec3) {
            pay(amount);
            if (!self || !self->Popup()) return;
            self->Popup()->onCloseStart.add(
                [type, amount] { flyToWallet(type, amount, vec3(0), CurrencySpreadMode::Random); });
            self->CloseForGood();
        });
}
void Currency_Receive_Bonus::GiveAsItIs() {
    // Empty until Construct has run: a window that goes before that owes nothing.
    if (_pay) _pay(_plain);
}

// Here because the wallet knows no offers.
Ref<Currency_Receive_Bonus> FactoryCurrency::CreateBonus() {
    return PopupManager::Create<Currency_Receive_Bonus>(ReceiveBonus());
}
