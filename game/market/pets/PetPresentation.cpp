#include "game/market/pets/PetPresentation.h"

DESCRIBE(PetPresentation) { FIELDS(_rarity) }

void PetPresentation::Show(const PetKind& pet) {
    _rarity->Show(pet.RarityType);
    Presentation::Show(pet.Shown());
}
