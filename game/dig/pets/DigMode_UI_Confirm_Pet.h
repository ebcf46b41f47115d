// Asks whether the player wants a pet:
//
//   DigMode_UI_Confirm_Pet::Create({{.Title = "Get Free Pet", .OnConfirm = ..., .IsAds = true}, pet});
#pragma once
#include "game/dig/pets/PetConfig.h"
#include "game/market/pets/PetOffer.h"

namespace DiggerMode::Pet {

struct DigMode_Confirm_Pet_Info : OfferInfo {
    Ref<PetKind> PetConfig;
    bool IsBlockMask = false; // its template's mask lies over everything else
};

class DigMode_UI_Confirm_Pet : public PetOffer {
    COMPONENT(DigMode_UI_Confirm_Pet, PetOffer)
public:
    static Ref<DigMode_UI_Confirm_Pet> Create(const DigMode_Confirm_Pet_Info& info); // opens one
    // Whoever closes it without a Yes, however he does it, has refused.
    void Construct(const DigMode_Confirm_Pet_Info& info);

private:
    void onEnable() override;

    Ref<SceneObject> _blockMask;
    bool isClickYes = false;
};

} // namespace DiggerMode::Pet

namespace DigMode_Static {
// The one that is open; none as soon as it closes. Nobody opens a second one.
extern Ref<DiggerMode::Pet::DigMode_UI_Confirm_Pet> PopupConfirmPet;
inline void ClosePopupConfirmPet() {
    if (PopupConfirmPet) PopupConfirmPet->CloseForGood();
}
} // namespace DigMode_Static
