/*
 * Offers one operation for each thing the hub scene tries: rewards, a change of wallet, a dialog,
 * a bonus, a rating and an ad break. Rewards go through earn(), which pays and then announces the
 * spread, while the others hand over to the hub's own helpers.
 */
#include "tests/sample/HubDesk.h"

#include "game/core/popups/Popup.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/offers/Currency_Receive_Bonus.h"
#include "game/hub/questions/Rating.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/wallet/FactoryCurrency.h"
#include "game/sdk/ads/TavroAdsSdk.h"

DESCRIBE(HubDesk) {
    FIELDS(answers)
    OPERATIONS(dig, findGems, sail, ask, finishClimb, rate, leave)
}

// The balance is raised before the event is posted, so the money is there whatever becomes of the
// animation.
static void earn(CurrencyType type, double amount, CurrencySpreadMode mode, vec3 from, bool dark) {
    CValue<double>& balance = Game::DataCurrency::Get(type);
    balance.setValue(balance.value() + amount);
    StaticBus<Event_Currency_SpreadStart>::Post({{type, amount, mode, from, true, dark}});
}

void HubDesk::startServices() {
    static bool started = false;
    // The static flag outlives the desk, so loading the scene again doesn't start the ads twice.
    if (!std::exchange(started, true)) TavroAdsSdk::InitAds();
}

void HubDesk::dig() { earn(CurrencyType::Coin, 50, CurrencySpreadMode::FixedPoints, object().position(), false); }
void HubDesk::findGems() { earn(CurrencyType::Gem, 12, CurrencySpreadMode::Random, object().position(), true); }
void HubDesk::sail() {
    CValue<MinigameType>& type = Game::DataMinigame::Type();
    type.setValue(type.value() == MinigameType::Olvestra ? MinigameType::Dremlock : MinigameType::Olvestra);
}

void HubDesk::ask() {
    Ref<UIPopupConfirm> dialog = UIPopupConfirm::Create();
    dialog->Construct(
        "New world?", "Unlock the desert for a short video?",
        [self = Ref<HubDesk>(this), dialog] {
            // The desk may have gone before the answer comes, so only the count depends on it; the
            // dialog closes either way.
            if (self) self->answers++;
            dialog->Popup()->Close();
        },
        {}, true);
}

void HubDesk::finishClimb() { FactoryCurrency::CreateBonus()->Construct(CurrencyType::Coin, 250); }
void HubDesk::rate() { RatingHelper::Show(); }
void HubDesk::leave() { AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_Gameplay_BreakTime); }
