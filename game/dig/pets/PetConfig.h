// The pets that can be dug out, hatched and won in the worlds for digging and bombing.
#pragma once
#include "game/market/pets/PetCatalogue.h"

namespace DiggerMode::Pet {

ENUM(EggType, Normal, Rare, Epic, Special) // whose eggs hold a pet

using PetCraftInfo = Pet_Craft_Info;

class PetConfig : public PetKind {
    ASSET(PetConfig, PetKind)
public:
    ::DiggerMode::Pet::EggType EggType = ::DiggerMode::Pet::EggType::Normal;
    float CraftBonusMultiplier = 0.1f; // what each level adds to its factor, as a part of it

    int Egg() const override { return int(EggType); }
    double Worth(int level, const Pet_Craft_Info& size) const override; // what it multiplies coins with
    bool Receive() override;                                            // it goes along when there is a free place
    void Reveal() override; // on the hatch stage; what was found is shown by EventShowPet
};

class PetFactory : public PetCatalogue {
    ASSET(PetFactory, PetCatalogue)
public:
    static PetFactory& instance() { return only<PetFactory>(); }
    PetKeeper& Pets() const override;
    int CurrentWorld() const override;
    int MAX_EQUIP_SLOTS() const { return MaxEquipStack(); }
    bool IsCraftMax(const std::string& uuid) const { return IsCraftmax(uuid); }
};

} // namespace DiggerMode::Pet
