#include "game/market/pets/PetCatalogue.h"

#include "engine/base/Random.h"
#include "engine/scene/Content.h"
#include "engine/scene/Template.h"

DESCRIBE(EggPet) { FIELDS(EggType) }
DESCRIBE(PetCatalogue) { FIELDS(_configs, _maxEquipStack, _requireCraftStack, _crafts, _popupGacha, _popupConfirm) }

// A pet that no catalogue names is met by nobody.
static const Content::Checker checker("config", [](const std::string& address) {
    const size_t folder = address.find("/pets/");
    auto pet = folder == address.npos ? nullptr : refCast<PetKind>(Asset::load(address));
    if (!pet) return;
    for (const Ref<Asset>& asset : Asset::loadAll(address.substr(0, folder)))
        if (auto catalogue = refCast<PetCatalogue>(asset); catalogue && catalogue->Get(pet->ID) == pet) return;
    Content::complain({Content::read(address)->place, "no catalogue of pets names it, or another pet has its ID"});
});

void PetCatalogue::OnInitialize() {
    std::erase_if(_configs, [](const Ref<PetKind>& pet) { return !pet; });
    for (const Ref<PetKind>& pet : _configs) _dict.try_emplace(pet->ID, pet);
}

Ref<PetKind> PetCatalogue::Get(std::string_view ID) const {
    auto found = _dict.find(ID);
    return found == _dict.end() ? nullptr : found->second;
}
std::vector<Ref<PetKind>> PetCatalogue::all(const std::function<bool(const PetKind&)>& fits) const {
    std::vector<Ref<PetKind>> pets;
    std::ranges::copy_if(_configs, std::back_inserter(pets), [&](const Ref<PetKind>& pet) { return fits(*pet); });
    return pets;
}
static Ref<PetKind> oneOf(const std::vector<Ref<PetKind>>& pets) {
    return pets.empty() ? nullptr : gameRandom.pick(pets);
}
Ref<PetKind> PetCatalogue::GetRandom() const { return oneOf(_configs); }
Ref<PetKind> PetCatalogue::GetRandom(int world) const {
    return oneOf(all([world](const PetKind& pet) { return pet.World == world; }));
}
double PetCatalogue::Worth(std::string_view ID, int level) const {
    const Ref<PetKind> pet = Get(ID);
    return pet ? pet->Worth(std::min(level, int(_crafts.size())), CraftStep::of(_crafts, level)) : 0;
}
