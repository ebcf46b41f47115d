#include "game/bubblegum/shop/FirstGum.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(FirstGum) { NEEDED(gum) }

bool FirstGum::IsDue() const {
    const Ref<PlayerData::PlayerDataManager> owned = PlayerData::PlayerDataManager::Instance();
    return owned->BubblesPerChew() < gum->BubblesPerChew() && owned->CanAfford(gum->Price());
}

} // namespace Game::Pelodrin::Shop
