/*
 * Fills the dialog that offers a pet and tells a Yes from a refusal. Create takes the dialog from
 * PetFactory and Construct rewires the offer; a refusal is settled once the popup has closed.
 */
#include "game/dig/pets/DigMode_UI_Confirm_Pet.h"

#include "game/core/popups/Popup.h"

Ref<DiggerMode::Pet::DigMode_UI_Confirm_Pet> DigMode_Static::PopupConfirmPet;

namespace DiggerMode::Pet {

DESCRIBE(DigMode_UI_Confirm_Pet) { FIELDS(_blockMask) }

Ref<DigMode_UI_Confirm_Pet> DigMode_UI_Confirm_Pet::Create(const DigMode_Confirm_Pet_Info& info) {
    const Ref<DigMode_UI_Confirm_Pet> dialog = refCast<DigMode_UI_Confirm_Pet>(PetFactory::instance().GetConfirm());
    if (dialog) dialog->Construct(info);
    return dialog;
}

void DigMode_UI_Confirm_Pet::Construct(const DigMode_Confirm_Pet_Info& info) {
    OfferInfo offer = info;
    offer.StaysOpen = true;
    // Taken out of the offer, since onCloseEnd below runs it when isClickYes is still false.
    offer.OnRefuse = nullptr;
    offer.OnConfirm = [this, info] {
        isClickYes = true;
        // With currency the dialog stays open while OnConfirm runs; otherwise it closes and hands
        // OnConfirm to Close.
        info.UseCurrency ? info.OnConfirm() : Close(info.OnConfirm);
    };
    OfferDialog::Construct(offer, info.PetConfig->Shown());
    if (_blockMask) _blockMask->setActive(info.IsBlockMask);
    Popup()->onCloseEnd.add(this, [this, refuse = info.OnRefuse] {
        if (!isClickYes && refuse) refuse();
    });
}

void DigMode_UI_Confirm_Pet::onEnable() {
    DigMode_Static::PopupConfirmPet = this;
    Popup()->onCloseStart.add(this, [] { DigMode_Static::PopupConfirmPet = nullptr; });
}

} // namespace DiggerMode::Pet
