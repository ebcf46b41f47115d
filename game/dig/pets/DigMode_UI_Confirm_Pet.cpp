#include "game/dig/pets/DigMode_UI_Confirm_Pet.h"

#include "game/core/popups/Popup.h"

Ref<DiggerMode::Pet::DigMode_UI_Confirm_Pet> DigMode_Static::PopupConfirmPet;

namespace DiggerMode::Pet {

DESCRIBE(DigMode_UI_Confirm_Pet) {}

Ref<DigMode_UI_Confirm_Pet> DigMode_UI_Confirm_Pet::Create(const DigMode_Confirm_Pet_Info& info) {
    const Ref<DigMode_UI_Confirm_Pet> dialog = refCast<DigMode_UI_Confirm_Pet>(PetFactory::instance().GetConfirm());
    if (!dialog) return nullptr;
    dialog->_onClosed = info.OnRefuse;
    auto confirm = [dialog, onConfirm = info.OnConfirm] {
        dialog->_onClosed = onConfirm;
        dialog->Popup()->Close();
    };
    dialog->Construct(
        {.Title = info.Title, .Description = info.Description, .OnConfirm = confirm, .StaysOpen = true, .IsAds = true},
        info.PetConfig->Shown());
    return dialog;
}

void DigMode_UI_Confirm_Pet::onEnable() {
    DigMode_Static::PopupConfirmPet = this;
    Popup()->onCloseStart.add(this, &DigMode_UI_Confirm_Pet::OnClosing);
}
void DigMode_UI_Confirm_Pet::OnClosing() { // a scene that ends takes it away without an answer
    DigMode_Static::PopupConfirmPet = nullptr;
    if (_onClosed) Popup()->onCloseEnd.addOnce(Popup().get(), _onClosed);
}

} // namespace DiggerMode::Pet
