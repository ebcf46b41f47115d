/*
 * Keeps the places of those who go along, the bag's slots and the coin total in step. What changes
 * the team ends in Changed(), which sorts the bag first, then tells the total and last posts the
 * event, so whoever hears it finds both up to date.
 */
#include "game/market/pets/BagKeeper.h"

#include "game/market/pets/OpenBag.h"

double BagKeeper::GetTotalCoinFactor() const {
    double total = 0;
    for (const std::string& uuid : GetEquippedUUIDs())
        if (const OwnedPet* pet = GetSingle(uuid)) total += WorthOf(*pet);
    return total;
}
// With three places, 7 gives the last one and -1 the first; there must be at least one.
CValue<std::string>& BagKeeper::GetEquipped(int index) { return *_team.at(std::clamp(index, 0, Places() - 1)); }
std::vector<std::string> BagKeeper::GetEquippedUUIDs() const {
    std::vector<std::string> uuids;
    for (int i = 0; _team.at(i); i++)
        if (std::string uuid = EquippedAt(i); !uuid.empty()) uuids.push_back(uuid);
    return uuids;
}
PetKeeper::Rank BagKeeper::RankOf(const OwnedPet& pet) const {
    const Ref<PetKind> kind = Catalogue().Get(pet.ID);
    return {WorthOf(pet), kind ? kind->RarityType : RarityType::Common, pet.LvCraft};
}

PetSeat BagKeeper::EquipPet(const std::string& uuid) {
    const PetSeat seat = Take(uuid);
    // A refusal ends here: nothing is sorted or told.
    if (!seat) return seat;
    Changed();
    News().PetUpdated.Tell();
    return seat;
}
void BagKeeper::Changed() {
    for (int i = 0; i < Places(); i++) Bag().MovePetToEquipSlot(EquippedAt(i), i);
    Bag().SortNonEquippedPets();
    TellTotal(GetTotalCoinFactor());
    News().UpdateEquipped.Tell();
}
bool BagKeeper::RemoveSingle(const std::string& uuid) {
    const std::string leaving = uuid; // it may have been read from the very place that somebody else takes now
    Bag().RemoveAndSwapBack(leaving);
    return PetKeeper::RemoveSingle(leaving);
}

void BagKeeper::BeginWith() {
    for (auto& [world, eggs] : _hatchedEggCount)
        for (auto& [type, count] : eggs) count.setSilently(std::clamp(count.value(), 0, 1'000'000'000));
    PetKeeper::BeginWith();
    // Places beyond those he has are emptied before the total is told: GetEquippedUUIDs() walks
    // through these too, and a pet left there would be counted.
    for (int i = Places(); CValue<std::string>* more = _team.at(i); i++) more->setValue("");
    TellTotal(GetTotalCoinFactor());
}
