#include "game/bubblegum/islands/WayOn.h"

#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/islands/ItemPileGameLogic.h"

namespace Game::Pelodrin::ItemPiles {

DESCRIBE(WayOn) { NEEDED(pile) }

bool WayOn::IsDue() const {
    const bool isOnHisWay = IsLedHere() && PlayerData::PlayerDataManager::Instance()->CurrentBubbleCount() == 0;
    return !pile->IsCollected() && (isOnHisWay || Selling::BubbleSellingGameLogic::IsPlayerAtAny());
}

} // namespace Game::Pelodrin::ItemPiles
