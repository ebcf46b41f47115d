#include "game/market/pets/BagKeeper.h"

#include "game/core/numbers/UtilsNumber.h"

double BagKeeper::GetTotalFactor() const {
    double total = 0;
    for (int i = 0; _team.at(i); i++)
        if (const OwnedPet* pet = GetSingle(GetEquipped(i))) total += WorthOf(*pet);
    return total;
}
std::string BagKeeper::FactorText(const std::string& uuid) const {
    return KindOf(uuid) ? "x" + UtilsNumber::FormatPoint(WorthOf(*GetSingle(uuid)), 2) : "";
}

bool BagKeeper::Add(const EggPet& kind) {
    if (!HasRoom()) return false;
    Bag().put(Append(kind.ID).UUID);
    std::string& best = BestSummoned(kind.World, kind.EggType, kind.RarityType);
    const Ref<PetKind> before = Catalogue().Get(best);
    if (!before || kind.FactorConverted() >= before->FactorConverted()) best = kind.ID;
    if (EquippedCount() < Places())
        EquipBest();
    else
        Changed();
    return true;
}

void BagKeeper::Lose(const std::string& uuid) {
    PetKeeper::Lose(uuid);
    Bag().remove(uuid);
}
PetKeeper::Rank BagKeeper::RankOf(const OwnedPet& pet) const {
    const Ref<PetKind> kind = Catalogue().Get(pet.ID);
    return {WorthOf(pet), kind ? kind->RarityType : RarityType::Common, pet.LvCraft};
}
void BagKeeper::arrange(PetBag& bag) {
    for (int i = 0; i < Places(); i++) bag.move(GetEquipped(i), i);
    bag.sort(Places(), [&](const std::string& uuid) { return RankOf(*GetSingle(uuid)); });
}
void BagKeeper::Changed() {
    arrange(Bag());
    TellTotal(GetTotalFactor());
    TellChanged();
}

// ---- after loading ----

void BagKeeper::BeginWith() {
    for (auto& [world, eggs] : _hatchedEggCount)
        for (auto& [type, count] : eggs) count = std::clamp(count, 0, 1'000'000'000);
    PetKeeper::BeginWith();
    for (int i = Places(); CValue<std::string>* more = _team.at(i); i++) more->setValue("");
    TellTotal(GetTotalFactor());
}
void BagKeeper::Tidy(PetBag& bag) {
    auto isIn = [&](const std::string& uuid) { return std::ranges::count(bag.all(), uuid) > 0; };
    bag.keepOnly([&](const std::string& uuid) { return GetSingle(uuid) != nullptr; });
    for (const OwnedPet* pet : BestFirst())
        if (!isIn(pet->UUID)) bag.put(pet->UUID);
    for (const OwnedPet* pet : BestFirst())
        if (!isIn(pet->UUID)) Erase(std::string(pet->UUID));
    FreeSeats();
    arrange(bag);
    TellTotal(GetTotalFactor());
}
