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
    ::EggType EggType = ::EggType::Type1;
    int Egg() const override { return int(EggType); }
};

class PetCatalogue : public Asset {
    ASSET(PetCatalogue, Asset)
public:
    int MaxEquipStack() const { return _maxEquipStack; }         // pets that go along
    int RequireCraftStack() const { return _requireCraftStack; } // equal ones that make a bigger one
    const std::vector<CraftStep>& Crafts() const { return _crafts; }
    Ref<Template> PopupGacha() const { return _popupGacha; }
    Ref<Template> PopupConfirm() const { return _popupConfirm; }

    const std::vector<Ref<PetKind>>& Configs() const { return _configs; }
    Ref<PetKind> Get(std::string_view ID) const; // none when there is no such pet; of equal ids the first
    template<class Egg> std::vector<Ref<PetKind>> GetGacha(int world, Egg egg, RarityType rarity) const {
        return all([&](const PetKind& pet) {
            return pet.World == world && pet.Egg() == int(egg) && pet.RarityType == rarity;
        });
    }
    Ref<PetKind> GetRandom() const; // none without pets
    Ref<PetKind> GetRandom(int world) const;
    double Worth(std::string_view ID, int level) const; // of a pet; 0 when there is none, and no more beyond the table

private:
    void OnInitialize() override;
    std::vector<Ref<PetKind>> all(const std::function<bool(const PetKind&)>& fits) const;

    std::vector<Ref<PetKind>> _configs;
    int _maxEquipStack = 3, _requireCraftStack = 3;
    std::vector<CraftStep> _crafts;
    Ref<Template> _popupGacha, _popupConfirm;
    std::map<std::string, Ref<PetKind>, std::less<>> _dict;
};
