/*
 * Sells whatever the player carries while he touches the trigger, and tells listeners the bubbles
 * and the coins. Entering runs the same path as staying, so one time, `_nextSellTime`, paces both.
 */
#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"

#include "engine/base/Clock.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(BubbleSellingGameLogic) {
    NEEDED(coinSO)
    FIELDS(goal, coinsPerBubble, sellingDelay, onBubblesSold, onCoinsEarned)
    d.ignored("debugSelling"); // lines in the log
}

void BubbleSellingGameLogic::onFirstFrame() {
    _playerDataManager = PlayerData::PlayerDataManager::Instance();
    if (!_playerDataManager) logError("PlayerDataManager not found!");
}

void BubbleSellingGameLogic::onTriggerStay(Ref<Collider> other) {
    if (other->object().tag() != "Player") return;
    _visited = this;
    if (gameClock.time >= _nextSellTime) SellBubbles();
    if (_isPlayerInSellingArea) return;
    _isPlayerInSellingArea = true;
    // Leaving set the time to 0, so the sale above came at once. Who came in with nothing waits
    // from here too.
    _nextSellTime = gameClock.time + double(sellingDelay);
}

void BubbleSellingGameLogic::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() != "Player") return;
    _isPlayerInSellingArea = false;
    _nextSellTime = 0;
}

void BubbleSellingGameLogic::SellBubbles() {
    // Read before the sale, as both events below need the count: 12 bubbles at 3 coins tell of 36.
    int64_t bubbles = _playerDataManager ? _playerDataManager->CurrentBubbleCount() : 0;
    if (bubbles <= 0) return;
    _playerDataManager->SellAllBubbles(coinSO, coinsPerBubble);
    _nextSellTime = gameClock.time + double(sellingDelay);
    onBubblesSold(bubbles);
    onCoinsEarned(coinSO, bubbles * coinsPerBubble);
}

} // namespace Game::Pelodrin::Selling
