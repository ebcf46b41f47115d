#include "game/bubblegum/shop/StandTrigger.h"

#include "engine/physics/RigidBody.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(StandTrigger) { FIELDS(playerTag) }

void StandTrigger::onTriggerEnter(Ref<Collider> other) {
    if (_playerInRange || other->object().tag() != playerTag) return;
    if (PlayerData::PlayerDataManager::Instance()->HasJustComeBack()) return;
    _playerInRange = true;
    OpenOverNothing(other->body()).forget();
}
Task<> StandTrigger::OpenOverNothing(Ref<RigidBody> player) {
    auto runsPast = [&] { return player && glm::length(player->velocity() * vec3(1, 0, 1)) > 3; };
    while (_playerInRange && (runsPast() || Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen()))
        co_await nextFrame();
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
