// The pets of the minigames that keep them in a bag. Each comes from the eggs of one type in one world, and several
// equal ones make a bigger one. Every pet stands in a file of its own.
//
//   class Factory_MRV_Pet : public PetCatalogue {
//       ASSET(Factory_MRV_Pet, PetCatalogue)
//   };
#pragma once
#include "game/market/pets/CraftStep.h"
#include "game/market/pets/PetKind.h"

class Template;

class EggPet : public PetKind {
    ASSET(EggPet, PetKind)
public:
    ::EggType EggType = ::EggType::Type1; // whose pets it belongs to
};

class PetCatalogue : public Asset {
    ASSET(PetCatalogue, Asset)
public:
    int MaxEquipStack() const { return _maxEquipStack; }         // pets that go along
    int RequireCraftStack() const { return _requireCraftStack; } // equal ones that make a bigger one
    const std::vector<CraftStep>& Crafts() const { return _crafts; }
    Ref<Template> PopupGacha() const { return _popupGacha; }
    Ref<Template> PopupConfirm() const { return _popupConfirm; }

    Ref<EggPet> Get(std::string_view ID) const; // none when there is no such pet; of equal ids the first
    std::vector<Ref<EggPet>> GetGacha(int world, EggType egg, RarityType rarity) const;
    std::string FactorWithCraft(const EggPet& pet, int level) const; // as players read it: "x1.5"
    Ref<EggPet> GetRandom(int world) const;                          // none for a world without pets

private:
    void OnInitialize() override;

    std::vector<Ref<EggPet>> _configs;
    int _maxEquipStack = 3, _requireCraftStack = 3;
    std::vector<CraftStep> _crafts;
    Ref<Template> _popupGacha, _popupConfirm;
    std::map<std::string, Ref<EggPet>, std::less<>> _dict;
};
