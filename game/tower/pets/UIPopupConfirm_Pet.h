// Asks whether the player wants a pet, or is to delete one.
#pragma once
#include "game/market/goods/OfferDialog.h"

class UIPopupConfirm_Pet : public OfferDialog {
    COMPONENT(UIPopupConfirm_Pet, OfferDialog)
    void onCreate() override;
};

struct Event_MRV_Pet_Confirm_Closed {};
