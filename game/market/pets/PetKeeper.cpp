#include "game/market/pets/PetKeeper.h"

#include "engine/base/Random.h"

// ---- who there is ----

Ref<EggPet> PetKeeper::KindOf(const std::string& uuid) const {
    const OwnedPet* pet = GetSingle(uuid);
    return pet ? Catalogue().Get(pet->ID) : nullptr;
}
std::string PetKeeper::FactorText(const std::string& uuid) const {
    const Ref<EggPet> kind = KindOf(uuid);
    return kind ? Catalogue().FactorWithCraft(*kind, GetSingle(uuid)->LvCraft) : "";
}
std::vector<std::string> PetKeeper::GetAllWithSameConfig(const std::string& uuid) const {
    std::vector<std::string> equals;
    const OwnedPet* pet = GetSingle(uuid);
    for (const OwnedPet* other : All())
        if (pet && other != pet && other->ID == pet->ID && other->LvCraft == pet->LvCraft)
            equals.push_back(other->UUID);
    return equals;
}
std::string PetKeeper::GetEquipped(int place) const { return _team.at(place) ? _team.at(place)->value() : ""; }
double PetKeeper::GetTotalFactor() const {
    double total = 0;
    for (int i = 0; _team.at(i); i++) total += factorOf(GetEquipped(i));
    return total;
}

double PetKeeper::factorOf(const std::string& uuid) const {
    const Ref<EggPet> kind = KindOf(uuid);
    if (!kind) return 0;
    return kind->FactorConverted() * CraftStep::of(Catalogue().Crafts(), GetSingle(uuid)->LvCraft).ExtendPercent();
}
std::tuple<double, RarityType, int> PetKeeper::worthOf(const std::string& uuid) const {
    const Ref<EggPet> kind = KindOf(uuid);
    const OwnedPet* pet = GetSingle(uuid);
    return {factorOf(uuid), kind ? kind->RarityType : RarityType::Common, pet ? pet->LvCraft : 0};
}
std::vector<OwnedPet*> PetKeeper::bestFirst() const {
    std::vector<OwnedPet*> ranked = All();
    std::map<const OwnedPet*, std::tuple<double, RarityType, int>> worth;
    for (const OwnedPet* pet : ranked) worth[pet] = worthOf(pet->UUID);
    std::ranges::stable_sort(ranked, std::greater(), [&](const OwnedPet* pet) { return worth[pet]; });
    return ranked;
}

// ---- what the player does ----

bool PetKeeper::Add(const EggPet& kind) {
    const std::string uuid = Guid::create().text();
    if (!Bag().put(uuid)) return false;
    OwnedPet& pet = Append();
    pet.UUID = uuid;
    pet.ID = kind.ID;
    std::string& best = BestSummoned(kind.World, kind.EggType, kind.RarityType);
    const Ref<EggPet> before = Catalogue().Get(best);
    if (!before || kind.FactorConverted() >= before->FactorConverted()) best = kind.ID;
    if (EquippedCount() < places())
        EquipBest();
    else
        changed();
    return true;
}

bool PetKeeper::Equip(const std::string& uuid) {
    if (!GetSingle(uuid)) return false;
    const PetSeat seat = _team.take(uuid, places(), [&](const std::string& other) {
        const Ref<EggPet> kind = KindOf(other);
        return kind ? kind->FactorConverted() : 0;
    });
    if (!seat) return false;
    if (seat.wasTaken) TellUnequipped(seat.index);
    TellEquipped(uuid, seat.index);
    changed();
    return true;
}
bool PetKeeper::Unequip(const std::string& uuid) {
    if (!leave(uuid)) return false;
    changed();
    return true;
}
void PetKeeper::EquipBest() {
    for (int i = 0; i < places(); i++) leave(GetEquipped(i));
    const std::vector<OwnedPet*> best = bestFirst();
    for (int i = 0; i < std::min(places(), int(best.size())); i++) {
        _team.takeFree(best[size_t(i)]->UUID, places());
        TellEquipped(best[size_t(i)]->UUID, i);
    }
    changed();
}
void PetKeeper::SetLock(const std::string& uuid, bool isLocked) {
    if (OwnedPet* pet = GetSingle(uuid)) pet->IsLocked = isLocked;
    changed();
}
void PetKeeper::DeletePets(const std::vector<std::string>& uuids) {
    for (const std::string& uuid : uuids) lose(uuid);
    changed();
}

bool PetKeeper::IsCraftmax(const std::string& uuid) const {
    const OwnedPet* pet = GetSingle(uuid);
    return pet && pet->LvCraft >= int(Catalogue().Crafts().size());
}
bool PetKeeper::IsCraftable(const std::string& uuid) const {
    return GetSingle(uuid) && !IsCraftmax(uuid) && int(GetAllWithSameConfig(uuid).size()) >= usedUp();
}
bool PetKeeper::Craft(const std::string& uuid) {
    if (!IsCraftable(uuid)) return false;
    const std::vector<std::string> others = GetAllWithSameConfig(uuid);
    for (int i = 0; i < usedUp(); i++) lose(others[size_t(i)]);
    GetSingle(uuid)->LvCraft++;
    EquipBest();
    return true;
}

bool PetKeeper::leave(const std::string& uuid) {
    const int place = _team.leave(uuid);
    if (place >= 0) TellUnequipped(place);
    return place >= 0;
}
void PetKeeper::lose(const std::string& uuid) {
    leave(uuid);
    Bag().remove(uuid);
    Erase(uuid);
}
void PetKeeper::arrange(PetBag& bag) {
    for (int i = 0; i < places(); i++) bag.move(GetEquipped(i), i);
    bag.sort(places(), [&](const std::string& uuid) { return worthOf(uuid); });
}
void PetKeeper::changed() {
    arrange(Bag());
    TellTotal(GetTotalFactor());
    TellChanged();
}

// ---- after loading ----

void PetKeeper::BeginWith() {
    _protectedSummon.init(true);
    _summonedCommonStreak.init(0);
    for (auto& [world, eggs] : _hatchedEggCount)
        for (auto& [type, count] : eggs) count = std::clamp(count, 0, 1'000'000'000);
    std::set<std::string> known{""};
    for (OwnedPet* pet : All()) {
        while (!known.insert(pet->UUID).second) pet->UUID = Guid::create().text();
        pet->LvCraft = std::max(pet->LvCraft, 0);
    }
    _team.ensure(places());
    freeSeats();
}
// Of nobody, of who has one already, and those that there are no more.
void PetKeeper::freeSeats() {
    std::set<std::string> seated;
    for (int i = 0; CValue<std::string>* seat = _team.at(i); i++)
        if (i >= places() || !GetSingle(seat->value()) || !seated.insert(seat->value()).second) seat->setValue("");
    TellTotal(GetTotalFactor());
}
void PetKeeper::Tidy(PetBag& bag) {
    auto isIn = [&](const std::string& uuid) { return std::ranges::count(bag.all(), uuid) > 0; };
    bag.keepOnly([&](const std::string& uuid) { return GetSingle(uuid) != nullptr; });
    for (const OwnedPet* pet : bestFirst())
        if (!isIn(pet->UUID)) bag.put(pet->UUID);
    for (const OwnedPet* pet : All())
        if (!isIn(pet->UUID)) Erase(std::string(pet->UUID));
    freeSeats();
    arrange(bag);
}
