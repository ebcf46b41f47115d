// The places below a tower where pets are to be had: eggs, and one special pet.
#pragma once
#include "game/market/goods/FirstVisit.h"
#include "game/market/pets/PetStall.h"
#include "game/tower/eggs/MRV_Gacha_Static.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/Factory_MRV_Pet.h"

class MRV_Stand_Gacha_Eggs : public EggStall {
    COMPONENT(MRV_Stand_Gacha_Eggs, EggStall)
public:
    Ref<Egg_Gacha_Machine_Config> Config() const { return _config; }
    Ref<EggMachine> Machine() const override { return _config; }
    // The player hasn't hatched from it, and no wings cost little more: they help him more.
    bool IsWanted(const GoodsList& wings) const;

private:
    Hatchery& Eggs() const override { return MRV_Gacha_Static::Instance(); }
    const PetCatalogue& Catalogue() const override { return Factory_MRV_Pet::instance(); }
    Ref<Egg_Gacha_Machine_Config> _config;
};

// Before better eggs than a newcomer's: leads there, after each climb, who has hatched none of them.
class FirstBetterEgg : public FirstVisit {
    COMPONENT(FirstBetterEgg, FirstVisit)
public:
    FirstBetterEgg() { _returns = true; }

private:
    bool IsDue() const override;

    Ref<MRV_Stand_Gacha_Eggs> _stall;
    Ref<GoodsList> _wings; // that may come first
};

class MRV_Stand_Pet_Special : public PetStall {
    COMPONENT(MRV_Stand_Pet_Special, PetStall)
    PetKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
};
