// The places below a tower where pets are to be had: eggs, and one special pet.
#pragma once
#include "game/market/eggs/EggStall.h"
#include "game/market/pets/PetStall.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/Factory_MRV_Pet.h"

class MRV_Stand_Gacha_Eggs : public EggStall {
    COMPONENT(MRV_Stand_Gacha_Eggs, EggStall)
    PetCatalogue& Catalogue() const override { return Factory_MRV_Pet::instance(); }
};

class MRV_Stand_Pet_Special : public PetStall {
    COMPONENT(MRV_Stand_Pet_Special, PetStall)
    PetKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
};
