#include "game/bubblegum/shop/StandTrigger.h"

#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(StandTrigger) { FIELDS(playerTag) }

void StandTrigger::onTriggerEnter(Ref<Collider> other) {
    if (_playerInRange || other->object().tag() != playerTag) return;
    if (PlayerData::PlayerDataManager::Instance()->HasJustComeBack()) return;
    _playerInRange = true;
    OpenOverNothing().forget();
}
Task<> StandTrigger::OpenOverNothing() {
    while (Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen()) co_await nextFrame();
    if (_playerInRange && !std::exchange(_isOpen, true)) Open();
}
void StandTrigger::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() == playerTag) Leave();
}
void StandTrigger::Leave() {
    _playerInRange = false;
    if (std::exchange(_isOpen, false)) Close();
}

} // namespace Game::Pelodrin::Shop
