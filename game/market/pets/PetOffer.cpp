/*
 * Fills the dialog for one pet: the common part first, then the living pet, the frame in its
 * rarity's colour, and the rarity itself.
 */
#include "game/market/pets/PetOffer.h"

#include "engine/ui/elements/Shape.h"
#include "game/market/pets/LivingPet.h"

DESCRIBE(PetOffer) { NEEDED(_pet, _imageFrame, _rarity) }

void PetOffer::Present(const Showpiece& pet) {
    OfferDialog::Present(pet);
    _pet->Show(pet.Model, pet.Thumbnail);
    _imageFrame->setCandy(FactoryRarity::Get(pet.Rarity).Frame);
    _rarity->Show(pet.Rarity);
}
