#include "game/market/pets/PetCompany.h"

#include "engine/base/Random.h"

DESCRIBE(PetCompany) {
    FIELDS(_petScale)
    OPERATIONS(LoadSaved)
}

void PetCompany::onCreate() { _petOffset = Pets().Catalogue().PetOffset() * _petScale; }
void PetCompany::LoadSaved() {
    HideAllPets();
    for (int i = 0; i < MaxPets(); i++) IsPlayer() ? LoadOwnPet(i) : LoadPet(Pets().Catalogue().RandomForNpc(), i);
}
void PetCompany::LoadPet(Ref<PetKind> config, int index) {
    const std::vector<Pet_Craft_Info>& crafts = Pets().Catalogue().Crafts();
    const OwnedPet* own = IsPlayer() ? Pets().GetSingle(Pets().EquippedAt(index)) : nullptr;
    const int level = own ? own->LvCraft : IsPlayer() ? 0 : gameRandom.range(0, int(crafts.size()) + 1);
    PetPlaces::LoadPet(config, index, _petScale * Pet_Craft_Info::of(crafts, level).PetScale);
}

// To the right and left by turns, two of them one offset apart. Between them whoever looks from behind sees the
// character.
std::vector<vec3> PetCompany::Formation(int count) const {
    std::vector<vec3> row;
    for (int i = 0; i < count; i++) row.emplace_back((i % 2 ? -0.5f : 0.5f) * float(i / 2 + 1) * _petOffset, 0, 0);
    return row;
}
