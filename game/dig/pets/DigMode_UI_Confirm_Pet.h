// Asks whether the player wants a pet. Stalls that sell one fill it themselves; this offers one for a video:
//
//   DigMode_UI_Confirm_Pet::Create({"Get Free Pet", "Get Free Pet", pet, [pet] { AdsHelper::ShowRewarded(...); }});
#pragma once
#include "game/dig/pets/PetConfig.h"
#include "game/market/goods/OfferDialog.h"

namespace DiggerMode::Pet {

struct DigMode_Confirm_Pet_Info {
    std::string Title, Description;
    Ref<PetKind> PetConfig;
    std::function<void()> OnConfirm, OnRefuse; // one of them, when the dialog has gone
};

class DigMode_UI_Confirm_Pet : public OfferDialog {
    COMPONENT(DigMode_UI_Confirm_Pet, OfferDialog)
public:
    static Ref<DigMode_UI_Confirm_Pet> Create(const DigMode_Confirm_Pet_Info& info);

private:
    void onEnable() override;
    void OnClosing();

    std::function<void()> _onClosed; // what the player's answer leads to
};

} // namespace DiggerMode::Pet

namespace DigMode_Static {
// The one that is open; none as soon as it closes. Nobody opens a second one.
extern Ref<DiggerMode::Pet::DigMode_UI_Confirm_Pet> PopupConfirmPet;
inline void ClosePopupConfirmPet() {
    if (PopupConfirmPet) PopupConfirmPet->CloseForGood();
}
} // namespace DigMode_Static
