/*
 * Selects Cavrosk and receives the listed pets _times over, unless some are already owned.
 */
#include "tests/dig/sample/PetBasket.h"

#include "game/dig/pets/PetConfig.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/minigames/DataMinigame.h"

DESCRIBE(PetBasket) { FIELDS(_pets, _times) }

void PetBasket::onCreate() {
    using namespace DiggerMode::Pet;
    // Has to come first, since the pets asked for below are those of the selected minigame.
    Game::DataMinigame::Type().setValue(MinigameType::Cavrosk);
    if (!PetData::GetAllPets().empty()) return; // the game was started anew
    for (int i = 0; i < _times; i++)
        for (const std::string& ID : _pets) PetFactory::instance().Get(ID)->Receive();
}
