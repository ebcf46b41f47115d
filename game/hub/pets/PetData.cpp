#include "game/hub/pets/PetData.h"

#include <map>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/hub/minigames/DataMinigame.h"

using Game::DataMinigame;

namespace GameModule {

static std::map<MinigameType, PetBlock>& blocks() {
    static std::map<MinigameType, PetBlock> blocks;
    return blocks;
}

bool PetData::Use(MinigameType minigame, const PetBlock& block) {
    blocks()[minigame] = block;
    return true;
}

bool PetData::HasPets() { return blocks().contains(DataMinigame::Type().value()); }

const PetBlock& PetData::Current() {
    const MinigameType type = DataMinigame::Type().value();
    if (auto block = blocks().find(type); block != blocks().end()) return block->second;
    logError(format("Unsupported MinigameType: {}", nameOf(type)));
    return blocks().at(MinigameType::Cavrosk);
}

} // namespace GameModule
