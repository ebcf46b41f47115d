#include "game/market/pets/PetKeeper.h"

#include "engine/base/Random.h"

// ---- who there is ----

Ref<PetKind> PetKeeper::KindOf(const std::string& uuid) const {
    const OwnedPet* pet = GetSingle(uuid);
    return pet ? Catalogue().Get(pet->ID) : nullptr;
}
std::vector<std::string> PetKeeper::Like(const std::string& uuid, bool anyLevel) const {
    std::vector<std::string> equals;
    const OwnedPet* pet = GetSingle(uuid);
    for (const OwnedPet* other : All())
        if (pet && other != pet && other->ID == pet->ID && (anyLevel || other->LvCraft == pet->LvCraft))
            equals.push_back(other->UUID);
    return equals;
}
std::vector<OwnedPet*> PetKeeper::BestFirst() const {
    std::vector<std::pair<Rank, OwnedPet*>> ranked;
    for (OwnedPet* pet : All()) ranked.emplace_back(RankOf(*pet), pet);
    std::ranges::stable_sort(ranked, std::greater(), [](auto& pet) { return pet.first; });
    std::vector<OwnedPet*> pets;
    for (auto& [rank, pet] : ranked) pets.push_back(pet);
    return pets;
}

std::vector<AssetRef> PetKeeper::NewestFirst() const {
    std::vector<AssetRef> pets;
    for (const OwnedPet* pet : All())
        if (const Ref<PetKind> kind = Catalogue().Get(pet->ID)) pets.push_back(kind->AssetReference);
    std::ranges::reverse(pets);
    return pets;
}

// ---- what the player does ----

bool PetKeeper::Equip(const std::string& uuid) {
    if (!GetSingle(uuid)) return false;
    const PetSeat seat = _team.take(uuid, Places(), [&](const std::string& other) {
        const Ref<PetKind> kind = KindOf(other);
        return kind ? kind->FactorConverted() : 0;
    });
    if (!seat) return false;
    if (seat.wasTaken) TellUnequipped(seat.index);
    TellEquipped(uuid, seat.index);
    Changed();
    return true;
}
bool PetKeeper::Unequip(const std::string& uuid) {
    if (!leave(uuid)) return false;
    Changed();
    return true;
}
void PetKeeper::EquipBest() {
    for (int i = 0; i < Places(); i++) leave(GetEquipped(i));
    std::vector<OwnedPet*> best = BestFirst();
    std::erase_if(best, [&](const OwnedPet* pet) { return !Catalogue().Get(pet->ID) || IsEquipped(pet->UUID); });
    for (int i = 0; i < std::min(Places(), int(best.size())); i++) {
        _team.takeFree(best[size_t(i)]->UUID, Places());
        TellEquipped(best[size_t(i)]->UUID, i);
    }
    Changed();
}
void PetKeeper::SetLock(const std::string& uuid, bool isLocked) {
    OwnedPet* pet = GetSingle(uuid);
    if (!pet || pet->IsLocked == isLocked) return;
    pet->IsLocked = isLocked;
    pet->IsDirty = true;
    Changed();
}
void PetKeeper::DeletePets(const std::vector<std::string>& uuids) {
    for (const std::string& uuid : uuids) Lose(uuid);
    Changed();
}

bool PetKeeper::IsCraftmax(const std::string& uuid) const {
    const OwnedPet* pet = GetSingle(uuid);
    return pet && pet->LvCraft >= int(Catalogue().Crafts().size());
}
bool PetKeeper::IsCraftable(const std::string& uuid) const {
    return GetSingle(uuid) && !IsCraftmax(uuid) && int(GetAllWithSameConfig(uuid).size()) >= UsedUp();
}
bool PetKeeper::Craft(const std::string& uuid) {
    if (!IsCraftable(uuid)) return false;
    std::vector<std::string> others = GetAllWithSameConfig(uuid);
    std::ranges::stable_sort(others, {}, [&](const std::string& other) { return GetSingle(other)->LvCraft; });
    for (int i = 0; i < UsedUp(); i++) Lose(others[size_t(i)]); // the smallest
    GetSingle(uuid)->Craft();
    Crafted(*GetSingle(uuid));
    return true;
}

bool PetKeeper::leave(const std::string& uuid) {
    const int place = _team.leave(uuid);
    if (place >= 0) TellUnequipped(place);
    return place >= 0;
}
void PetKeeper::Lose(const std::string& uuid) {
    leave(uuid);
    Erase(uuid);
}

// ---- after loading ----

void PetKeeper::BeginWith() {
    _protectedSummon.init(true);
    _summonedCommonStreak.init(0);
    std::set<std::string> known{""};
    for (OwnedPet* pet : All()) {
        while (!known.insert(pet->UUID).second) pet->UUID = Guid::create().text();
        pet->LvCraft = std::max(pet->LvCraft, 0);
    }
    _team.ensure(Places());
    FreeSeats();
}
// A kind that this version doesn't know stays at home, until there is one that does.
void PetKeeper::FreeSeats() {
    std::set<std::string> seated;
    for (int i = 0; CValue<std::string>* seat = _team.at(i); i++)
        if (!KindOf(seat->value()) || !seated.insert(seat->value()).second) seat->setValue("");
}
