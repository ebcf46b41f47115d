#include "game/market/rewards/RewardPopup.h"

#include "game/core/popups/Popup.h"

DESCRIBE(RewardPopup) {}

void RewardPopup::CloseAndShow(Ref<PetKind> pet) {
    Popup()->onCloseEnd.addOnce(this, [this, pet] { ShowPet(*pet); });
    Popup()->Close();
}
