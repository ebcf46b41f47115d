// Eggs for minigames whose pets lie in a bag: each machine holds the pets of one type.
#pragma once
#include "game/market/eggs/Hatchery.h"
#include "game/market/pets/EggType.h"
#include "game/market/pets/PetKeeper.h"

class EggPetMachine : public EggMachine {
    ASSET(EggPetMachine, EggMachine)
public:
    EggPetMachine() { Cost = {}; }

    int Map = 1; // the world whose records its popup shows
    ::EggType EggType = ::EggType::Type1;

    // Tries each rarity once, in any order, by its own chance; the likeliest when none comes. So common pets come more
    // often than their chance says, and rare ones less.
    RarityType GetRandomRarity() const override;

    // Given, and not called by the game yet
    const std::string& CostPerRoll() const { return Cost.Text(); }
    const std::vector<GachaRate>& Rarities() const { return Rates; }
};

class EggPetHatchery : public Hatchery {
public:
    Ref<PetKind> HatchPet(const EggMachine& machine) override;
    Ref<PetKind> Best(const EggMachine& machine, RarityType rarity) const override;
    std::vector<Ref<PetKind>> Held(const EggMachine& machine, RarityType rarity) const override;
    int CountOf(const PetKind& pet) const override { return Catalogue().Pets().CountOf(pet.ID); }
    bool HasPets() const override { return !Catalogue().Pets().GetAll().empty(); }
    std::vector<AssetRef> Company() const override;
    void TellShown(const Ref<PetKind>& pet) override; // counts it; classes that override it call it first
    std::string_view MsgNoRoom() const override;
    std::string_view MsgNotEnough() const override;
    std::string_view MsgWatched(bool isRewarded) const override;
    const Curve& ShowCurve() const override { return Catalogue().SummonedShowCurve(); }

protected:
    virtual PetCatalogue& Catalogue() const = 0;
    EggRecord& Record() const { return Catalogue().Pets(); }
};
