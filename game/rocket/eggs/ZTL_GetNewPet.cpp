#include "game/rocket/eggs/ZTL_GetNewPet.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/Groups.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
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
}
DESCRIBE(ZTL_GetNewPet_Space) { FIELDS(PetConfigs) }
DESCRIBE(Factory_ZTL_GetNewPet) { NEEDED(_configs) }
DESCRIBE(ZTL_GetNewPet) {}

const ZTL_GetNewPet_Config* Factory_ZTL_GetNewPet::Get(int space, int turn) const {
    if (_configs.empty()) return nullptr;
    const auto& offers = _configs[size_t(std::clamp(space, 1, int(_configs.size())) - 1)].PetConfigs;
    return offers.empty() ? nullptr : &offers[size_t(turn) % offers.size()];
}

bool ZTL_Static::IsPlayerInAction() {
    return !ZTL_Static::Player || ZTL_Static::Player->Character()->IsFlightInProgress() || PopupManager::Count() > 0 ||
           ZTL_Gacha_Static::Instance().IsShowingPreview;
}

void ZTL_GetNewPet::onAfterFrame() {
    if (ZTL_Static::IsPlayerInAction()) return;
    _playerFreeElapsedTime += gameClock.deltaTime;
    if (_playerFreeElapsedTime < RemoteConfig::CONFIG().ZTLRemoteConfig.timeBetweenShowGetANewPet) return;
    if (Data_ZTL::IsInEssentialTutorial() || !Game::Data_ZTL_Inventory::instance().IsPetSlotAvailable()) return;
    _playerFreeElapsedTime = 0;
    CreatePetConfirm();
}

static void confirm(const Ref<OfferDialog>& dialog, const ZTL_GetNewPet_Config& offer) {
    auto receive = [pet = offer.Pet] { PetStall::Give(Data_ZTL_Pet::instance(), pet); };
    if (offer.UnlockType == UnlockType::Ads)
        return AdsHelper::WatchFor(
            [dialog, receive] {
                receive();
                if (dialog) dialog->CloseForGood();
            },
            AdsPlacement::Zantrel_Popup_GetANewPet_Reward);
    const double price = UtilsNumber::ParseCompactNumber(offer.UnlockCurrency);
    if (Game::DataCurrency::Get(CurrencyType::Gem).value() < price) {
        FactoryPrototype::CreateMoreGem();
        return;
    }
    dialog->CloseThen([price, receive] {
        if (Game::DataCurrency::pay(CurrencyType::Gem, price)) receive();
    });
}

// It hides while something lies over it, such as the way to more gems.
static void hideBelowOthers(const Ref<Popup>& popup) {
    PopupManager::eventPopupOpened.add(popup.get(), [popup](const Ref<Popup>& above) {
        popup->canvasGroup()->setAlpha(0);
        above->onCloseEnd.addOnce(popup.get(), [popup] { popup->canvasGroup()->setAlpha(1); });
    });
}

void ZTL_GetNewPet::CreatePetConfirm() {
    const ZTL_GetNewPet_Config* offer =
        Asset::only<Factory_ZTL_GetNewPet>().Get(Data_ZTL::BestSpace().value(), _lastIndex++);
    const Ref<OfferDialog> dialog = offer ? Factory_ZTL_Pet::instance().GetArrived() : nullptr;
    if (!dialog) return;
    const Ref<Popup> popup = dialog->Popup();
    hideBelowOthers(popup);
    ZTL_Static::PopupConfirmPet = dialog;
    OfferInfo info{.Title = "You Get a New Pet", .Description = "Free"};
    info.OnRefuse = [] { AdsHelper::ShowInterstitial(AdsPlacement::Zantrel_Popup_GetANewPet_Refuse); };
    if (offer->UnlockType == UnlockType::Free) {
        info.OnConfirm = [pet = offer->Pet] {
            AdsHelper::ShowInterstitial(AdsPlacement::Zantrel_Popup_GetANewPet_Confirm);
            PetStall::Give(Data_ZTL_Pet::instance(), pet);
        };
    } else {
        info.IsAds = offer->UnlockType == UnlockType::Ads;
        info.UseCurrency = !info.IsAds;
        info.CurrencyValue = offer->UnlockCurrency;
        info.Description = info.IsAds ? "Watch Ad to get this pet?" : " to get this pet?";
        info.StaysOpen = true;
        info.OnConfirm = [dialog, offer] { confirm(dialog, *offer); };
    }
    dialog->Construct(info, offer->Pet->Shown());
}
