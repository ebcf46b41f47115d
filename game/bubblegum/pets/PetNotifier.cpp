#include "game/bubblegum/pets/PetNotifier.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Pets {

using PlayerData::PlayerDataManager;

DESCRIBE(PetNotifier) { NEEDED(notificationIcon) }

void PetNotifier::onFirstFrame() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    player->onItemAdded.add(this, &PetNotifier::UpdateNotificationIcon);
    player->onEquippedPetsChanged.add(this, &PetNotifier::UpdateNotificationIcon);
    UpdateNotificationIcon();
}
void PetNotifier::UpdateNotificationIcon() {
    notificationIcon->setActive(PlayerDataManager::Instance()->IsPetWaiting());
}

} // namespace Game::Pelodrin::Pets
