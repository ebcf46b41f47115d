/*
 * Shows the pet's rarity, then leaves its showpiece to the common presentation.
 */
#include "game/market/pets/PetPresentation.h"

DESCRIBE(PetPresentation) { NEEDED(_rarity) }

void PetPresentation::Show(const PetKind& pet) {
    _rarity->Show(pet.RarityType);
    Presentation::Show(pet.Shown());
}
