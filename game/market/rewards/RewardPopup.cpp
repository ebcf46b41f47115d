/*
 * Celebrates a claimed currency on its card, and shows a pet only once the popup has closed.
 */
#include "game/market/rewards/RewardPopup.h"

#include "game/core/popups/Popup.h"
#include "game/market/rewards/RewardCard.h"

DESCRIBE(RewardPopup) {}

void RewardPopup::ShowClaimed(const Reward& reward, RewardCard& card) const {
    if (!reward.IsCurrency()) return;
    Flies() ? reward.Fly(card.Middle()) : reward.Ring();
    card.Leap(!Flies()); // coins that fly bring their own number
}
void RewardPopup::CloseAndShow(Ref<PetKind> pet) {
    // Added before Close, so the end of closing can't be missed, and only once.
    Popup()->onCloseEnd.addOnce(this, [this, pet] { ShowPet(*pet); });
    Popup()->Close();
}
