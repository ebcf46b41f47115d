// The pets that can be dug out, hatched and won in the worlds for digging and bombing.
#pragma once
#include "game/market/pets/CraftStep.h"
#include "game/market/pets/PetKind.h"

class Template;

namespace DiggerMode::Pet {

ENUM(EggType, Normal, Rare, Epic, Special) // whose eggs hold a pet

class PetConfig : public PetKind {
    ASSET(PetConfig, PetKind)
public:
    ::DiggerMode::Pet::EggType EggType = ::DiggerMode::Pet::EggType::Normal;
    float CraftBonusMultiplier = 0.1f; // what each level adds to its factor, as a part of it

    double Worth(int level) const; // what it multiplies coins with
    bool Receive() override;       // it goes along when there is a free place
    void Reveal() override;        // on the hatch stage; what was found is shown by EventShowPet
};

using PetCraftInfo = CraftStep;

class PetFactory : public Asset {
    ASSET(PetFactory, Asset)
public:
    static PetFactory& instance() { return only<PetFactory>(); }

    const std::vector<Ref<PetConfig>>& Configs() const { return _configs; }
    int MaxEquipStack() const { return _maxEquipStack; }         // pets that go along
    int RequireCraftStack() const { return _requireCraftStack; } // equal ones that make a bigger one
    const std::vector<PetCraftInfo>& Crafts() const { return _crafts; }
    Ref<Template> PopupGacha() const { return _popupGacha; }
    Ref<Template> PopupConfirm() const { return _popupConfirm; }

    Ref<PetConfig> Get(std::string_view ID) const; // none when there is no such pet; of equal ids the first
    std::vector<Ref<PetConfig>> GetGacha(int world, EggType egg, RarityType rarity) const;
    Ref<PetConfig> GetRandom() const; // none without pets

private:
    void OnInitialize() override;

    std::vector<Ref<PetConfig>> _configs;
    int _maxEquipStack = 3, _requireCraftStack = 3;
    std::vector<PetCraftInfo> _crafts;
    Ref<Template> _popupGacha, _popupConfirm;
    std::map<std::string, Ref<PetConfig>, std::less<>> _dict;
};

} // namespace DiggerMode::Pet
