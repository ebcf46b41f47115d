/*
 * Counts as due exactly while BubbleSellingGameLogic reports the player at any of its places.
 */
#include "game/bubblegum/chewing/WayOn.h"

#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(WayOn) {}

bool WayOn::IsDue() const { return BubbleSellingGameLogic::IsPlayerAtAny(); }

} // namespace Game::Pelodrin::Selling
