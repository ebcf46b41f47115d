/*
 * Looks after the pets a player owns and the team of those that go along. Places hold a pet's
 * UUID, the UUID leads to the owned pet, and its ID leads to a kind in the catalogue; either step
 * may find nothing, and the methods here allow for that. Changes to the team refresh the equipped
 * count and tell listeners which place was emptied or filled. BeginWith has to run after loading,
 * since the rest relies on unique UUIDs and existing places.
 */
#include "game/market/pets/PetKeeper.h"

#include "engine/base/Random.h"

DESCRIBE(PetRecord) { FIELDS(_isSummoned) }

// ---- who there is ----

Ref<PetKind> PetKeeper::KindOf(const std::string& uuid) const {
    const OwnedPet* pet = GetSingle(uuid);
    return pet ? Catalogue().Get(pet->ID) : nullptr;
}
int PetKeeper::CountOf(std::string_view ID) const { return int(std::ranges::count(GetAll(), ID, &OwnedPet::ID)); }
std::vector<OwnedPet*> PetKeeper::Like(const std::string& uuid, bool anyLevel) const {
    std::vector<OwnedPet*> equals = GetAll();
    const OwnedPet* pet = GetSingle(uuid);
    // An unknown uuid strikes out everybody, so the answer is empty; the pet itself is never among
    // its equals.
    std::erase_if(equals, [&](const OwnedPet* other) {
        return !pet || other == pet || other->ID != pet->ID || (!anyLevel && other->LvCraft != pet->LvCraft);
    });
    return equals;
}
std::vector<OwnedPet*> PetKeeper::BestFirst() const {
    std::vector<std::pair<Rank, OwnedPet*>> ranked;
    // Ranks are worked out once for each pet, not in every comparison; the stable sort leaves
    // equals in the order of the bag.
    for (OwnedPet* pet : GetAll()) ranked.emplace_back(RankOf(*pet), pet);
    std::ranges::stable_sort(ranked, std::greater(), [](auto& pet) { return pet.first; });
    std::vector<OwnedPet*> pets;
    for (auto& [rank, pet] : ranked) pets.push_back(pet);
    return pets;
}

const OwnedPet* PetKeeper::BetterAtHome() const {
    // An empty place counts as 0, so one is enough for a pet of any worth above 0 to be better.
    // Without places the least stays infinite and nobody is.
    double least = INFINITY;
    for (int place = 0; place < Places(); place++) {
        const OwnedPet* pet = GetSingle(EquippedAt(place));
        least = std::min(least, pet ? WorthOf(*pet) : 0);
    }
    for (const OwnedPet* pet : BestFirst())
        if (!IsEquipped(pet->UUID)) return WorthOf(*pet) > least ? pet : nullptr;
    return nullptr;
}

std::vector<AssetRef> PetKeeper::RarestFirst() const {
    std::vector<Ref<PetKind>> kinds;
    std::vector<OwnedPet*> newestFirst = GetAll();
    std::ranges::reverse(newestFirst);
    for (const OwnedPet* pet : newestFirst)
        if (const Ref<PetKind> kind = Catalogue().Get(pet->ID); kind && std::ranges::find(kinds, kind) == kinds.end())
            kinds.push_back(kind);
    // Stable, so that within one rarity the order from above, newest first, remains.
    std::ranges::stable_sort(kinds, std::greater(), [](const Ref<PetKind>& kind) { return kind->RarityType; });
    std::vector<AssetRef> looks;
    for (const Ref<PetKind>& kind : kinds) looks.push_back(kind->AssetReference);
    return looks;
}

// ---- who goes along ----

std::vector<AssetRef> PetKeeper::Company() const {
    // Places without a known kind are left out, so an index in the result isn't a place.
    std::vector<AssetRef> all;
    for (int place = 0; place < Places(); place++)
        if (const Ref<PetKind> kind = KindOf(EquippedAt(place))) all.push_back(kind->AssetReference);
    return all;
}

PetSeat PetKeeper::Take(const std::string& uuid) {
    if (!IsPetValid(uuid)) return {};
    // Those seated are weighed by the coin factor of their kind, without their craft level; one of
    // an unknown kind weighs 0.
    const PetSeat seat = _team.take(uuid, Places(), [&](const std::string& other) {
        const Ref<PetKind> kind = KindOf(other);
        return kind ? kind->CoinFactorConverted() : 0;
    });
    UpdateEquippedCount();
    if (seat.wasTaken) TellUnequipped(seat.index);
    return seat;
}
PetSeat PetKeeper::UnequipPet(const std::string& uuid) {
    const PetSeat seat = leave(uuid);
    if (seat) Changed();
    return seat;
}
// Leaves Changed to its callers, so that EquipBest can empty every place and report once at the
// end.
PetSeat PetKeeper::leave(const std::string& uuid) {
    const PetSeat seat{_team.leave(uuid), true};
    UpdateEquippedCount();
    if (seat) TellUnequipped(seat.index);
    return seat;
}
void PetKeeper::EquipBest() {
    // Everybody gets up first; otherwise IsEquipped below would strike the present team from the
    // candidates.
    for (int i = 0; i < Places(); i++) leave(EquippedAt(i));
    std::vector<OwnedPet*> best = BestFirst();
    std::erase_if(best, [&](const OwnedPet* pet) { return !Catalogue().Get(pet->ID) || IsEquipped(pet->UUID); });
    for (int i = 0; i < std::min(Places(), int(best.size())); i++) {
        _team.takeFree(best[size_t(i)]->UUID, Places());
        // Tells i as the place, which relies on the team being empty and filled from the first
        // place on.
        TellEquipped(best[size_t(i)]->UUID, i);
    }
    UpdateEquippedCount();
    Changed();
}

// ---- what else the player does ----

void PetKeeper::SetLock(const std::string& uuid, bool isLocked) {
    OwnedPet* pet = GetSingle(uuid);
    if (!pet || pet->IsLocked == isLocked) return;
    pet->SetLock(isLocked);
    TellUpdated(uuid);
    Changed();
}
// Takes the uuid by value: Craft passes the string inside the very pet that is erased here.
bool PetKeeper::DeletePet(std::string uuid) {
    if (!IsPetValid(uuid)) return false;
    // Gives up its place before it leaves the bag, so that no place names a pet that is gone.
    UnequipPet(uuid);
    RemoveSingle(uuid);
    Changed();
    return true;
}
bool PetKeeper::RemoveSingle(const std::string& uuid) {
    if (!IsPetValid(uuid)) return false;
    // Told before erasing, while listeners can still look the pet up.
    TellDeleted(uuid);
    Erase(uuid);
    return true;
}
bool PetKeeper::Craft(const std::string& uuid) {
    if (!Catalogue().IsCraftable(uuid)) return false;
    std::vector<OwnedPet*> others = GetAllWithSameConfig(uuid);
    // The smaller of both sizes, so that the list is cut and never padded with null pointers.
    others.resize(std::min(others.size(), size_t(UsedUp())));
    // Erases from the bag while pointers to the other pets are still in use, so the bag must not
    // move its pets when one goes.
    for (const OwnedPet* other : others) DeletePet(other->UUID);
    GetSingle(uuid)->Craft();
    Changed();
    return true;
}

// ---- after loading ----

void PetKeeper::BeginWith() {
    _protectedSummon.init(true);
    _summonedCommonStreak.init(0);
    // The empty id counts as known, so a pet without one gets a new one. Of pets with the same id
    // the first keeps it: "a", "a", "" leaves the first "a" and renames two.
    std::set<std::string> known{""};
    for (OwnedPet* pet : GetAll()) {
        while (!known.insert(pet->UUID).second) pet->UUID = Guid::create().text();
        pet->LvCraft = std::max(pet->LvCraft, 0);
    }
    // The places must exist, and the ids be unique, before FreeSeats checks who sits where.
    _team.ensure(Places());
    FreeSeats();
}
// A kind that this version doesn't know stays at home, until there is one that does.
void PetKeeper::FreeSeats() {
    std::set<std::string> seated;
    // Runs until there is no further seat, not just up to Places(). A pet named by two seats keeps
    // the first.
    for (int i = 0; CValue<std::string>* seat = _team.at(i); i++)
        if (!KindOf(seat->value()) || !seated.insert(seat->value()).second) seat->setValue("");
    UpdateEquippedCount();
}
