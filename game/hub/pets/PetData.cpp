/*
 * Chooses the pet block that PetData's calls go to: the current minigame's, else Cavrosk's with a
 * logged error, else an exception.
 */
#include "game/hub/pets/PetData.h"

#include <stdexcept>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/Minigame.h"

using Game::DataMinigame;

namespace GameModule {

static const PetBlock* petsOf(MinigameType type) {
    const Minigame* minigame = Minigame::Get(type);
    return minigame ? minigame->Pets() : nullptr;
}

// Logs nothing itself. EquippedCount() and EquipBestPets() ask it first, so that the fallback's
// pets are neither counted nor equipped.
bool PetData::HasPets() { return petsOf(DataMinigame::Type().value()); }

const PetBlock& PetData::Current() {
    const MinigameType type = DataMinigame::Type().value();
    if (const PetBlock* pets = petsOf(type)) return *pets;
    logError(format("Unsupported MinigameType: {}", nameOf(type)));
    if (const PetBlock* pets = petsOf(MinigameType::Cavrosk)) return *pets;
    throw std::runtime_error("no minigame of this build has pets");
}

} // namespace GameModule
