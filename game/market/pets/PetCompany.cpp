#include "game/market/pets/PetCompany.h"

#include "engine/base/Random.h"

DESCRIBE(PetCompany) { FIELDS(_petScale) }

void PetCompany::ShowOwnPets() {
    for (int i = 0; i < Pets().Catalogue().MaxEquipStack(); i++) ShowOwnPet(i);
}
void PetCompany::ShowOwnPet(int place) {
    const std::string uuid = Pets().GetEquipped(place);
    if (Ref<PetKind> kind = Pets().KindOf(uuid))
        ShowPet(place, kind,
                _petScale * CraftStep::of(Pets().Catalogue().Crafts(), Pets().GetSingle(uuid)->LvCraft).PetScale, true);
}

void PetCompany::ShowStrangers(int world) {
    for (int i = 0; i < Pets().Catalogue().MaxEquipStack(); i++) ShowStranger(i, Pets().Catalogue().GetRandom(world));
}
void PetCompany::ShowStranger(int place, const Ref<PetKind>& kind) {
    const std::vector<CraftStep>& crafts = Pets().Catalogue().Crafts();
    ShowPet(place, kind, _petScale * CraftStep::of(crafts, gameRandom.range(0, int(crafts.size()) + 1)).PetScale,
            false);
}

// To the right and left by turns. Between them whoever looks from behind sees the character.
std::vector<vec3> PetCompany::Formation(int count) const {
    std::vector<vec3> row;
    for (int i = 0; i < count; i++) row.emplace_back(float(i % 2 ? -1 : 1) * float(i / 2 + 1) * _petOffset, 0, 0);
    return row;
}
