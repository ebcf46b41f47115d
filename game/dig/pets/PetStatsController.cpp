/*
 * Sums up what the equipped pets add to the coin multiplier, and does so anew whenever pet events
 * arrive while it is enabled.
 */
#include "game/dig/pets/PetStatsController.h"

#include "game/dig/pets/PetData.h"

namespace DiggerMode::Pet {

DESCRIBE(PetStatsController) {
    FIELDS(baseCoinMultiplier)
    OPERATIONS(RecalculateStats)
}

void PetStatsController::onEnable() {
    StaticBus<EventPetDataChanged>::Subscribe(this, &Self::RecalculateStats);
    StaticBus<EventPetEquipped>::Subscribe(this, &Self::RecalculateStats);
    StaticBus<EventPetUnequipped>::Subscribe(this, &Self::RecalculateStats);
    // Catches up on changes that came while it wasn't subscribed.
    RecalculateStats();
}
void PetStatsController::onDisable() {
    StaticBus<EventPetDataChanged>::Unsubscribe(this, &Self::RecalculateStats);
    StaticBus<EventPetEquipped>::Unsubscribe(this, &Self::RecalculateStats);
    StaticBus<EventPetUnequipped>::Unsubscribe(this, &Self::RecalculateStats);
}

void PetStatsController::RecalculateStats() {
    // Starting from the base keeps repeated events from piling up. Bonuses are added, not
    // multiplied: pets worth 1.5 and 2 give 1 + 0.5 + 1 = 2.5.
    finalCoinMultiplier = baseCoinMultiplier;
    for (const PetInstanceData* pet : PetData::GetEquippedPets()) finalCoinMultiplier += pet->Worth() - 1;
}

} // namespace DiggerMode::Pet
