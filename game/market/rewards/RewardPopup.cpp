#include "game/market/rewards/RewardPopup.h"

DESCRIBE(RewardPopup) {}

void RewardPopup::CloseAndShow(Ref<PetKind> pet) {
    Popup()->onCloseEnd.addOnce(this, [this, pet] { ShowPet(*pet); });
    Popup()->Close();
}
