#include "game/bubblegum/shop/StandTrigger.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(StandTrigger) { FIELDS(playerTag) }

void StandTrigger::onTriggerEnter(Ref<Collider> other) {
    if (_playerInRange || other->object().tag() != playerTag) return;
    if (PlayerData::PlayerDataManager::Instance()->HasComeBackTo(other->object().position())) return;
    _playerInRange = true;
    Open();
}
void StandTrigger::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() == playerTag) Leave();
}
void StandTrigger::Leave() {
    if (std::exchange(_playerInRange, false)) Close();
}

} // namespace Game::Pelodrin::Shop
