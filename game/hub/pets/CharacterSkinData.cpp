/*
 * Picks the skin block of the current minigame, or else Cavrosk's, and throws if neither has one;
 * each call looks anew, so no caller depends on an earlier choice.
 */
#include "game/hub/pets/CharacterSkinData.h"

#include <stdexcept>

#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/Minigame.h"

namespace GameModule {

const CharacterSkinBlock& CharacterSkinData::Block() {
    for (MinigameType type : {Game::DataMinigame::Type().value(), MinigameType::Cavrosk})
        if (const Minigame* minigame = Minigame::Get(type); minigame && minigame->Skins()) return *minigame->Skins();
    throw std::runtime_error("no minigame of this build has character skins");
}

} // namespace GameModule
