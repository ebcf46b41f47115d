/*
 * Turns what is known about a pet into an offer, and can hide its own window behind popups that
 * open later. OnNewPopup() lists them, and the window returns once that list is empty.
 */
#include "game/rocket/pets/ZTL_PetConfirm.h"

#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"

DESCRIBE(ZTL_PetConfirm) {
    NEEDED(_btnClose)
    OPERATIONS(SetCloseOnBlack)
}

void ZTL_PetConfirm::Construct(const ZTL_Confirm_Pet_Info& info) {
    OfferInfo offer = info;
    // Both flags follow from the unlock type, whatever the caller has put into them: a gem price
    // gives false and true, a free pet false twice.
    offer.IsAds = info.UnlockType == UnlockType::Ads;
    offer.UseCurrency = info.UnlockType == UnlockType::Coin || info.UnlockType == UnlockType::Gem;
    offer.StaysOpen = true;
    OfferDialog::Construct(offer, info.PetConfig->Shown());
    SetCloseOnBlack(info.CloseOnClick);
    if (info.AutoHide) PopupManager::eventPopupOpened.add(this, &ZTL_PetConfirm::OnNewPopup);
}
void ZTL_PetConfirm::SetCloseOnBlack(bool isOn) { _btnClose->object().setActive(isOn); }

void ZTL_PetConfirm::OnNewPopup(const Ref<::Popup>& popup) {
    _abovePopups.push_back(popup);
    Popup()->canvasGroup()->setAlpha(0);
    popup->onCloseEnd.addOnce(this, [this, popup] {
        // Empty references go as well, or one of them would keep the list from getting empty and
        // this window invisible.
        std::erase_if(_abovePopups, [&](const Ref<::Popup>& other) { return !other || other == popup; });
        if (_abovePopups.empty()) Popup()->canvasGroup()->setAlpha(1);
    });
}
