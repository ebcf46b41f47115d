/*
 * Is due only with no bubbles left and for the island that was unlocked last, so portals to other
 * islands stay quiet.
 */
#include "game/bubblegum/islands/WayBack.h"

#include "game/bubblegum/islands/IslandDataManager.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Portal {

DESCRIBE(WayBack) { NEEDED(island) }

bool WayBack::IsDue() const {
    return PlayerData::PlayerDataManager::Instance()->CurrentBubbleCount() == 0 &&
           Island::IslandDataManager::Instance()->LastUnlockedIsland() == island;
}

} // namespace Game::Pelodrin::Portal
