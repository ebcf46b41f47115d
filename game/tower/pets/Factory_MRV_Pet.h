// The pets that hatch and are won in the towers.
#pragma once
#include "game/market/pets/PetCatalogue.h"

class MRV_Pet_Config : public EggPet {
    ASSET(MRV_Pet_Config, EggPet)
public:
    bool Receive() override;
    void Reveal() override; // on the hatch stage, or by a word to whoever is in mid-air

    // Given, and not called by the game yet
    const std::string& Name() const { return PetName; }

private:
    const PetCatalogue& Catalogue() const override;
};

class Factory_MRV_Pet : public PetCatalogue {
    ASSET(Factory_MRV_Pet, PetCatalogue)
public:
    static Factory_MRV_Pet& instance() { return only<Factory_MRV_Pet>(); }
    PetKeeper& Pets() const override;
    int CurrentWorld() const override;
};

namespace MRV_Static {
void ReceivePet(const Ref<MRV_Pet_Config>& config); // who goes along, too, if he is good enough
} // namespace MRV_Static
