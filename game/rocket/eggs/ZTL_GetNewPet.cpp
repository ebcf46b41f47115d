/*
 * Counts how long the player has been idle and, once that is enough, offers him a pet in a dialog.
 * The component adds up the time after each frame and asks the factory last, which has its own
 * clock and checks the tutorial, other windows and a free pet slot. The factory then keeps the
 * next offer in Selected and hands the dialog its callbacks. OnConfirm reads Selected again to
 * decide whether the pet is given, earned by a video or paid for with gems.
 */
#include "game/rocket/eggs/ZTL_GetNewPet.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/pets/PetStall.h"
#include "game/rocket/eggs/ZTL_Gacha.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;
using Game::Data_ZTL_Pet;

DESCRIBE(ZTL_GetNewPet_Config) {
    NEEDED(Pet)
    FIELDS(UnlockType, UnlockCurrency)
    d.also("_unlockCurrency", "UnlockCurrency");
}
DESCRIBE(ZTL_GetNewPet_Space) { FIELDS(Space, PetConfigs) }
DESCRIBE(Factory_ZTL_GetNewPet) { NEEDED(_configs) }
DESCRIBE(ZTL_GetNewPet) {}

// A space past the end of the list gets its last entry, and turns go round: with 3 entries, space
// 5 reads index 2; with 3 offers, turn 7 reads index 1.
const ZTL_GetNewPet_Config* Factory_ZTL_GetNewPet::Get(int space, int turn) const {
    if (_configs.empty()) return nullptr;
    const auto& offers = _configs[size_t(std::clamp(space, 1, int(_configs.size())) - 1)].PetConfigs;
    return offers.empty() ? nullptr : &offers[size_t(turn) % offers.size()];
}

bool ZTL_Static::IsPlayerInAction() {
    // The missing player is tested first, since the next test goes through him; without one he
    // counts as busy.
    return !ZTL_Static::Player || ZTL_Static::Player->Character()->IsFlightInProgress() || PopupManager::Count() > 0 ||
           ZTL_Static::GachaPopup || ZTL_Gacha_Static::Instance().IsInProgress.value() ||
           ZTL_Gacha_Static::Instance().IsShowingPreview;
}

static float betweenOffers() { return RemoteConfig::CONFIG().ZTLRemoteConfig.timeBetweenShowGetANewPet; }

void ZTL_GetNewPet::onAfterFrame() {
    constexpr float afterglow = 15, rests = 1.5f; // seconds
    const bool isBusy = ZTL_Static::IsPlayerInAction();
    _sinceAction = isBusy ? 0 : _sinceAction + gameClock.deltaTime;
    _sinceTouch = isBusy || Input::isBusy() ? 0 : _sinceTouch + gameClock.deltaTime;
    if (isBusy) return;
    // Being busy only halts this count, while the two above begin again at 0. So short idle spells
    // add up to the wait between offers.
    _playerFreeElapsedTime += gameClock.deltaTime;
    auto& offers = Asset::only<Factory_ZTL_GetNewPet>();
    const bool isCalm = _sinceAction > afterglow && _sinceTouch > rests;
    // IsAvailable has to come last: when it says yes it also stamps the time, and an offer that is
    // then not shown would still count.
    if (_playerFreeElapsedTime < betweenOffers() || !isCalm || !offers.IsAvailable()) return;
    _playerFreeElapsedTime = 0;
    offers.CreatePetConfirm();
}

bool Factory_ZTL_GetNewPet::IsAvailable() {
    const float now = float(gameClock.time);
    // A _lastTimeShow of 0 means that nothing has been offered yet; then only the time since he
    // entered counts.
    const bool isLate = now - ZTL_Static::TimeStartEnter >= betweenOffers() &&
                        (!_lastTimeShow || now - _lastTimeShow >= betweenOffers());
    if (!isLate || Data_ZTL::IsInEssentialTutorial() || ZTL_Static::IsPlayerInAction() || ZTL_Static::PopupConfirmPet ||
        !Game::Data_ZTL_Inventory::instance().IsPetSlotAvailable())
        return false;
    _lastTimeShow = now;
    return true;
}

const ZTL_GetNewPet_Config* Factory_ZTL_GetNewPet::GetLoop() {
    // The index runs on when his best space changes, so a new space's list may begin in its
    // middle.
    return Get(Data_ZTL::BestSpace().value(), _lastIndex++);
}

Ref<ZTL_PetConfirm> Factory_ZTL_GetNewPet::CreatePetConfirm() {
    Selected = GetLoop();
    const Ref<ZTL_PetConfirm> dialog =
        Selected ? refCast<ZTL_PetConfirm>(Factory_ZTL_Pet::instance().GetArrived()) : nullptr;
    if (!dialog) return nullptr;
    ZTL_Static::PopupConfirmPet = dialog;
    ZTL_Confirm_Pet_Info info;
    info.Title = "You Get a New Pet";
    info.PetConfig = Selected->Pet;
    info.UnlockType = Selected->UnlockType;
    info.Description = info.UnlockType == UnlockType::Free  ? "Free"
                       : info.UnlockType == UnlockType::Ads ? "Watch Ad to get this pet?"
                                                            : " to get this pet?";
    info.CurrencyType = Selected->CurrencyType();
    info.CurrenyValue = Selected->UnlockCurrencyStr();
    info.AutoHide = true;
    info.CloseOnClick = false;
    info.OnConfirm = [this] { OnConfirm(); };
    info.OnRefuse = [this] { OnRefuse(); };
    dialog->Construct(info);
    return dialog;
}

void Factory_ZTL_GetNewPet::OnConfirm() {
    // The pet is copied into the callback, which may run after Selected has moved on to another
    // offer.
    auto receive = [pet = Selected->Pet] { PetStall::Give(Data_ZTL_Pet::instance(), pet); };
    const Ref<OfferDialog> dialog = refCast<OfferDialog>(ZTL_Static::PopupConfirmPet);
    if (Selected->UnlockType == UnlockType::Free) {
        dialog->Close(receive);
        return AdsHelper::ShowInterstitial(AdsPlacement::Zantrel_Popup_GetANewPet_Confirm);
    }
    if (Selected->UnlockType == UnlockType::Ads)
        return AdsHelper::WatchFor(
            [dialog, receive] {
                receive();
                if (dialog) dialog->CloseForGood();
            },
            AdsPlacement::Zantrel_Popup_GetANewPet_Reward);
    // With too few gems the dialog stays open behind the offer of more.
    const double price = Selected->UnlockCurrency.Number();
    if (Game::DataCurrency::Get(CurrencyType::Gem).value() < price) {
        FactoryPrototype::CreateMoreGem();
        return;
    }
    // The balance is only settled here, after closing: the pet is handed over if the payment
    // itself succeeds, whatever the check above has found.
    dialog->Close([price, receive] {
        if (Game::DataCurrency::pay(CurrencyType::Gem, price)) receive();
    });
}
void Factory_ZTL_GetNewPet::OnRefuse() { AdsHelper::ShowInterstitial(AdsPlacement::Zantrel_Popup_GetANewPet_Refuse); }
