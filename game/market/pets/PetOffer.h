// Asks whether the player wants a pet, which is there alive, or is to delete one.
#pragma once
#include "game/market/goods/OfferDialog.h"

class LivingPet;
class Shape;

class PetOffer : public OfferDialog {
    COMPONENT(PetOffer, OfferDialog)
    void Present(const Showpiece& pet) override;

    Ref<LivingPet> _pet;
    Ref<Shape> _imageFrame; // in the colour of its rarity
    Ref<Rarity> _rarity;
};
