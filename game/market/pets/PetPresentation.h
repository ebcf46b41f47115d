// Shows a pet that was found or won, with its rarity. Its template extends market/pet_presentation.
#pragma once
#include "game/hub/egg/FactoryRarity.h"
#include "game/market/goods/Presentation.h"
#include "game/market/pets/PetKind.h"

class PetPresentation : public Presentation {
    COMPONENT(PetPresentation, Presentation)
public:
    void Show(const PetKind& pet);

private:
    Ref<Rarity> _rarity;
};
