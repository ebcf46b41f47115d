/*
 * Becomes due when the player can afford a gum that makes more bubbles per chew than his own, and
 * has stopped chewing for a moment.
 */
#include "game/bubblegum/shop/FirstGum.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Shop {

DESCRIBE(FirstGum) { NEEDED(gum) }

void FirstGum::onFirstFrame() {
    FirstVisit::onFirstFrame();
    PlayerData::PlayerDataManager::Instance()->onBubbleCountChanged.add(this, [this] { _chewedAt = gameClock.time; });
}

bool FirstGum::IsDue() const {
    constexpr double rest = 2; // seconds
    // Each change of the bubble count starts the wait anew: after one at 10 seconds, it isn't due
    // before 12.
    if (gameClock.time < _chewedAt + rest) return false;
    const Ref<PlayerData::PlayerDataManager> owned = PlayerData::PlayerDataManager::Instance();
    return owned->BubblesPerChew() < gum->BubblesPerChew() && owned->CanAfford(gum->Price());
}

} // namespace Game::Pelodrin::Shop
