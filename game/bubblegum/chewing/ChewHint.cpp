#include "game/bubblegum/chewing/ChewHint.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ChewHint) { NEEDED(hero) }

bool ChewHint::IsTime() const {
    const float full = PlayerData::PlayerDataManager::Instance()->FullShare();
    return full > 0 && full < 1 && hero->IsResting();
}

} // namespace Game::Pelodrin::Chewing
