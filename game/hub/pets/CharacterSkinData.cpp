#include "game/hub/pets/CharacterSkinData.h"

#include <map>

#include "game/hub/minigames/DataMinigame.h"

namespace GameModule {

static std::map<MinigameType, CharacterSkinBlock>& blocks() {
    static std::map<MinigameType, CharacterSkinBlock> blocks;
    return blocks;
}

bool CharacterSkinData::Use(MinigameType minigame, const CharacterSkinBlock& block) {
    blocks()[minigame] = block;
    return true;
}

const CharacterSkinBlock& CharacterSkinData::Block() {
    auto block = blocks().find(Game::DataMinigame::Type().value());
    return block == blocks().end() ? blocks().at(MinigameType::Cavrosk) : block->second;
}

} // namespace GameModule
