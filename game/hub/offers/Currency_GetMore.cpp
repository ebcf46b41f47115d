/*
 * Pays a set amount of one currency for an ad. The closure from Reward puts it in the wallet
 * before HandleRewarded runs, which then merely shows it: the amount flies off, the question gives
 * way to the prize, and the window closes when the flight of its currency ends. The factory
 * functions at the end open such a window and fade out the one below it until it closes.
 */
#include "game/hub/offers/Currency_GetMore.h"

#include "engine/base/Format.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Text.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/wallet/DataCurrency.h"

using Game::DataCurrency;

DESCRIBE(Currency_GetMore) {
    NEEDED(_txtCurrency, _prize, _tick)
    FIELDS(_type, _question)
}

void Currency_GetMore::onCreate() {
    VideoOffer::onCreate();
    _txtCurrency->setText("+" + DataCurrency::GetMoreValue(_type));
    StaticBus<Event_Currency_SpreadEnd>::Subscribe(this, &Currency_GetMore::OnSpreadEnd);
}

void Currency_GetMore::ShowRewarded(std::function<void(bool)> callback) {
    AdsHelper::ShowRewarded(std::move(callback), DataCurrency::GetPlacement(_type));
}

// Parsed from the same text that the window shows, so that what is promised and what is paid
// agree.
static double amountOf(CurrencyType type) { return UtilsNumber::ParseCompactNumber(DataCurrency::GetMoreValue(type)); }

std::function<void()> Currency_GetMore::Reward() const {
    // Minigame and type are fixed when the player agrees, before the ad: the amount goes to the
    // minigame in which he asked, even if another is current afterwards.
    return [minigame = Game::DataMinigame::Type().value(), type = _type] {
        DataCurrency::earn(minigame, type, amountOf(type));
    };
}
void Currency_GetMore::HandleRewarded(bool isRewarded) {
    // The base goes first: it notes the result and, after a failed ad, unlocks the buttons, so the
    // question can be answered again.
    VideoOffer::HandleRewarded(isRewarded);
    if (!isRewarded) return;
    _txtCurrency->setText(""); // the amount itself takes off
    // The wallet has been paid by now; this is the flight, starting 60 units above the window's
    // own position.
    flyToWallet(_type, amountOf(_type), object().position() + vec3(0, 60, 0));
    Celebrate();
}

// Nothing is asked any more: the prize has the window to itself while it is counted.
void Currency_GetMore::Celebrate() {
    constexpr float seconds = 0.4f, larger = 1.25f;
    for (const Ref<SceneObject>& part : _question) part->setActive(false);
    _tick->setActive(true);
    // OutBack runs a little past 1.25 and settles there. Unscaled, so that it also plays while the
    // game's time stands still.
    tween(scaleTo(_prize, larger, seconds).ease(Ease::OutBack)).unscaled();
    tween(moveTo(_prize, vec3(0, -110, 0), seconds).ease(Ease::OutBack)).unscaled();
}

// The popup stays until the reward has arrived in its bar.
void Currency_GetMore::OnSpreadEnd(Event_Currency_SpreadEnd& event) {
    // Another currency may land meanwhile: gems that arrive don't close an offer of coins.
    if (event.Type == _type) CloseForGood();
}

void Currency_GetMore::ShowAfterRefusal() {
    AdsHelper::ShowInterstitial(format("{0}_UI_popup_MoreCurrency_Close", nameOf(Game::DataMinigame::Type().value())));
}

// One question at a time: the window from which it is asked steps aside meanwhile.
static Ref<Currency_GetMore> offer(const Ref<Template>& more) {
    constexpr float seconds = 0.12f;
    // Taken before the new window is created, which could otherwise be found on top itself.
    const Ref<Popup> asker = PopupManager::Top();
    const Ref<Currency_GetMore> offer = PopupManager::Create<Currency_GetMore>(more);
    if (!asker || !offer) return offer;
    // The asker is merely faded, not closed, so it can come back as it was.
    tween(fadeTo(asker->canvasGroup(), 0, seconds)).unscaled();
    // Owned by the asker, so nothing is faded in if that window is gone by then. At the start of
    // closing, so that one appears while the other leaves.
    offer->Popup()->onCloseStart.add(asker.get(),
                                     [window = asker->canvasGroup()] { tween(fadeTo(window, 1, seconds)).unscaled(); });
    return offer;
}

// Here because what all minigames share knows no offers.
Ref<Currency_GetMore> FactoryPrototype::CreateMoreCoin() { return offer(all()._popupMoreCoin); }
Ref<Currency_GetMore> FactoryPrototype::CreateMoreGem() { return offer(all()._popupMoreGem); }
