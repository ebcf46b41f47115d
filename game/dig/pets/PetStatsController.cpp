#include "game/dig/pets/PetStatsController.h"

#include "game/dig/pets/PetData.h"

namespace DiggerMode::Pet {

DESCRIBE(PetStatsController) { FIELDS(baseCoinMultiplier) }

double PetStatsController::GetCoinMultiplier() const {
    double multiplier = baseCoinMultiplier;
    for (const PetInstanceData* pet : PetData::GetEquippedPets()) multiplier += pet->Worth() - 1;
    return multiplier;
}

} // namespace DiggerMode::Pet
