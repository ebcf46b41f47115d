#include "game/dig/pets/PetConfig.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/pets/PetData.h"
#include "game/market/eggs/HatchStage.h"

namespace DiggerMode::Pet {

DESCRIBE(PetConfig) {
    FIELDS(EggType, CraftBonusMultiplier)
    d.field<int>("Map", &Self::World);
    d.field<std::string>("PetName", &Self::Name);
    d.field<std::string>("CoinFactor", &Self::Factor);
}
DESCRIBE(PetFactory) { FIELDS(_configs, _maxEquipStack, _requireCraftStack, _crafts, _popupGacha, _popupConfirm) }

double PetConfig::Worth(int level) const { return FactorConverted() * (1 + CraftBonusMultiplier * float(level)); }

bool PetConfig::Receive() {
    PetInstanceData* pet = PetData::AddNewPet(ID);
    if (pet) PetData::TryAutoEquipNewPet(pet->UUID);
    return pet;
}
void PetConfig::Reveal() {
    if (Ref<HatchStage> stage = World::find<HatchStage>()) return stage->ShowReceivePet(this);
    UINotificationText::Push(format("You received: {0}!", Name));
}

void PetFactory::OnInitialize() {
    std::erase_if(_configs, [](const Ref<PetConfig>& pet) { return !pet; });
    for (const Ref<PetConfig>& pet : _configs) _dict.try_emplace(pet->ID, pet);
}

Ref<PetConfig> PetFactory::Get(std::string_view ID) const {
    auto found = _dict.find(ID);
    return found == _dict.end() ? nullptr : found->second;
}
std::vector<Ref<PetConfig>> PetFactory::GetGacha(int world, EggType egg, RarityType rarity) const {
    std::vector<Ref<PetConfig>> pets;
    std::ranges::copy_if(_configs, std::back_inserter(pets), [&](const Ref<PetConfig>& pet) {
        return pet->World == world && pet->EggType == egg && pet->RarityType == rarity;
    });
    return pets;
}
Ref<PetConfig> PetFactory::GetRandom() const { return _configs.empty() ? nullptr : gameRandom.pick(_configs); }

} // namespace DiggerMode::Pet
