#include "game/market/pets/PetCatalogue.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/core/numbers/UtilsNumber.h"

DESCRIBE(EggPet) { FIELDS(EggType) }
DESCRIBE(PetCatalogue) { FIELDS(_configs, _maxEquipStack, _requireCraftStack, _crafts, _popupGacha, _popupConfirm) }

void PetCatalogue::OnInitialize() {
    std::erase_if(_configs, [](const Ref<EggPet>& pet) { return !pet; });
    for (const Ref<EggPet>& pet : _configs) _dict.try_emplace(pet->ID, pet);
}

Ref<EggPet> PetCatalogue::Get(std::string_view ID) const {
    auto found = _dict.find(ID);
    return found == _dict.end() ? nullptr : found->second;
}
std::vector<Ref<EggPet>> PetCatalogue::GetGacha(int world, EggType egg, RarityType rarity) const {
    std::vector<Ref<EggPet>> pets;
    std::ranges::copy_if(_configs, std::back_inserter(pets), [&](const Ref<EggPet>& pet) {
        return pet->World == world && pet->EggType == egg && pet->RarityType == rarity;
    });
    return pets;
}
std::string PetCatalogue::FactorWithCraft(const EggPet& pet, int level) const {
    return "x" + UtilsNumber::FormatPoint(pet.FactorConverted() * CraftStep::of(_crafts, level).ExtendPercent(), 2);
}
Ref<EggPet> PetCatalogue::GetRandom(int world) const {
    std::vector<Ref<EggPet>> pets;
    std::ranges::copy_if(_configs, std::back_inserter(pets),
                         [&](const Ref<EggPet>& pet) { return pet->World == world; });
    return pets.empty() ? nullptr : gameRandom.pick(pets);
}
