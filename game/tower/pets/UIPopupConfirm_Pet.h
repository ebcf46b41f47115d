// Asks whether the player wants a pet, or is to delete one.
#pragma once
#include "game/market/pets/PetKind.h"
#include "game/market/pets/PetOffer.h"

struct Confirm_Pet_Info : OfferInfo {
    Ref<PetKind> PetConfig;
};
class UIPopupConfirm_Pet : public PetOffer {
    COMPONENT(UIPopupConfirm_Pet, PetOffer)
public:
    void Construct(const Confirm_Pet_Info& info) { OfferDialog::Construct(info, info.PetConfig->Shown()); }

private:
    void onCreate() override;
};

struct Event_MRV_Pet_Confirm_Closed {};
