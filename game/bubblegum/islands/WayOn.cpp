/*
 * Is due while the pile isn't collected, WasPlayerAtAny holds and the player has no bubbles; all
 * three are needed.
 */
#include "game/bubblegum/islands/WayOn.h"

#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/islands/ItemPileGameLogic.h"

namespace Game::Pelodrin::ItemPiles {

DESCRIBE(WayOn) { NEEDED(pile) }

bool WayOn::IsDue() const {
    return !pile->IsCollected() && Selling::BubbleSellingGameLogic::WasPlayerAtAny() &&
           PlayerData::PlayerDataManager::Instance()->CurrentBubbleCount() == 0;
}

} // namespace Game::Pelodrin::ItemPiles
