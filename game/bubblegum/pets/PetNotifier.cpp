/*
 * Keeps an icon and a pointing hand in line with the player's data. It holds no state of its own:
 * the events only prompt it to ask again, the bubble count for the hand, items and equipped pets
 * for the icon.
 */
#include "game/bubblegum/pets/PetNotifier.h"

#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/HandHint.h"

namespace Game::Pelodrin::Pets {

using PlayerData::PlayerDataManager;

DESCRIBE(PetNotifier) { NEEDED(notificationIcon, hand) }

void PetNotifier::onFirstFrame() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    player->onItemAdded.add(this, &PetNotifier::UpdateNotificationIcon);
    player->onEquippedPetsChanged.add(this, &PetNotifier::UpdateNotificationIcon);
    player->onBubbleCountChanged.add(this, [this, player](int64_t) {
        hand->ShowWhile(!player->IsStorageFull()); // then an arrow leads him
    });
    // The events tell of later changes only, so the state at the start is read here.
    UpdateNotificationIcon();
}
void PetNotifier::UpdateNotificationIcon() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    notificationIcon->setActive(player->IsPetWaiting());
    if (player->EquippedPets().empty()) hand->CallAtOnce(); // his first friend comes along before he is led anywhere
}

} // namespace Game::Pelodrin::Pets
