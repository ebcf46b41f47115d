/*
 * Notes the current storage when the next island refuses a player whose storage is full. It is due
 * while that same storage is in use, so changing to another ends it without any reset.
 */
#include "game/bubblegum/shop/BiggerStorage.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(BiggerStorage) { NEEDED(refused) }

void BiggerStorage::onFirstFrame() {
    FirstVisit::onFirstFrame();
    refused->OnEventRaised.add(this, [this] {
        const Ref<PlayerDataManager> owned = PlayerDataManager::Instance();
        // A refusal with room left in the storage doesn't touch what was noted before.
        if (owned->IsStorageFull()) _tooSmall = owned->CurrentBubbleStorage();
    });
}

bool BiggerStorage::IsDue() const {
    return _tooSmall && _tooSmall == PlayerDataManager::Instance()->CurrentBubbleStorage();
}

} // namespace Game::Pelodrin::Shop
