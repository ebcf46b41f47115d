/*
 * Answers afresh at each call, asking the player's storage and the hero only once IsLearned holds.
 */
#include "game/bubblegum/chewing/ChewHint.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ChewHint) { NEEDED(hero) }

bool ChewHint::IsTime() const {
    return IsLearned() && !PlayerData::PlayerDataManager::Instance()->IsStorageFull() && hero->IsResting();
}

} // namespace Game::Pelodrin::Chewing
