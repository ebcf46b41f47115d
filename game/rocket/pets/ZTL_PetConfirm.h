// Asks whether the player wants a pet, or is to delete one.
#pragma once
#include "game/hub/shared/CurrencyType.h"
#include "game/market/pets/PetOffer.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"

struct ZTL_Confirm_Pet_Info : OfferInfo {
    Ref<ZTL_PetConfig> PetConfig;
    ::UnlockType UnlockType = ::UnlockType::Free; // coins and gems: for a price; ads: for a video
    bool AutoHide = false;                        // while something lies over it, such as the way to more gems
    bool CloseOnClick = true;                     // or only Yes and No answer it
};

class ZTL_PetConfirm : public PetOffer {
    COMPONENT(ZTL_PetConfirm, PetOffer)
public:
    void Construct(const ZTL_Confirm_Pet_Info& info); // whoever hears a Yes closes it
    void OnNewPopup(const Ref<::Popup>& popup);
    void SetCloseOnBlack(bool isOn);

private:
    Ref<Button> _btnClose;
    std::vector<Ref<::Popup>> _abovePopups;
};
