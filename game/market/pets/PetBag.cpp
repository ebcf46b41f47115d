/*
 * Moves pets between the places of a bag by rewriting the uuids in them; sorting alone relinks
 * whole places. BeginWith comes first: it settles how many places there are and puts the loaded
 * pets into them, and the other methods count on that. They look places up with find, where an
 * empty uuid means a free place, so an empty uuid from a caller is turned down before it gets
 * there. Changes are told through the keeper's News, which an open bag hears.
 */
#include "game/market/pets/PetBag.h"

#include "game/market/pets/BagKeeper.h"
#include "game/market/pets/OpenBag.h"

DESCRIBE(PetSlot) {
    FIELDS(PetUUID, IsMarkedForDelete)
    d.also("PetGUID", "PetUUID");
}

int PetBag::PetSlotCount() const { return int(std::ranges::count_if(_slots, std::not_fn(&PetSlot::IsEmpty))); }

PetSlot* PetBag::find(const std::string& uuid) {
    auto slot = std::ranges::find_if(_slots, [&](const PetSlot& slot) { return slot.PetUUID.value() == uuid; });
    return slot == _slots.end() ? nullptr : &*slot;
}

bool PetBag::TryAddNewPet(const EggPet& config) {
    PetSlot* slot = find("");
    // Asked before the pet is created, so a full bag leaves no pet without a place.
    if (!slot) return false;
    slot->PetUUID.setValue(Pets().CreateSingleData(config.ID).UUID);
    CValue<std::string>& best = Pets().BestSummoned(config.Map, config.EggType, config.RarityType);
    const Ref<PetKind> before = Pets().Catalogue().Get(best.value());
    // An equal factor replaces the old best too, so of two equals the later one is remembered.
    if (!before || config.CoinFactorConverted() >= before->CoinFactorConverted()) best.setValue(config.ID);
    if (Pets().EquippedCount() < Pets().Catalogue().MaxEquipStack()) Pets().EquipBest();
    _notifyNewPet->setValue(true);
    return true;
}
void PetBag::MovePetToEquipSlot(const std::string& uuid, int targetIndex) {
    PetSlot* from = uuid.empty() ? nullptr : find(uuid);
    if (!from || targetIndex < 0 || targetIndex >= int(_slots.size())) return;
    PetSlot& to = *std::next(_slots.begin(), targetIndex);
    const std::string pet = from->PetUUID.value();
    from->PetUUID.setValue(to.PetUUID.value());
    to.PetUUID.setValue(pet);
}
bool PetBag::RemoveAndSwapBack(const std::string& uuid) {
    PetSlot* slot = uuid.empty() ? nullptr : find(uuid);
    if (!slot) return false;
    // Finds a taken place for certain, since slot is one. From A, B, C, free, removing A gives C,
    // B, free, free; if the pet is the last itself, its place is just emptied and told once.
    PetSlot& last = *std::ranges::find_if_not(_slots.rbegin(), _slots.rend(), &PetSlot::IsEmpty);
    slot->PetUUID.setValue(last.PetUUID.value());
    last.PetUUID.setValue("");
    Pets().News().SlotRewritten.Tell(slot);
    if (&last != slot) Pets().News().SlotRewritten.Tell(&last);
    return true;
}
void PetBag::SortNonEquippedPets() {
    std::list<PetSlot> rest;
    // Splicing and list sorting relink the places without copying them, so the addresses used as
    // keys in ranks, and those that cards and listeners hold, stay good. The places for equipped
    // pets are left out and keep their order.
    rest.splice(rest.end(), _slots, std::next(_slots.begin(), Pets().Catalogue().MaxEquipStack()), _slots.end());
    std::map<const PetSlot*, PetKeeper::Rank> ranks; // none for free places
    for (const PetSlot& slot : rest)
        if (const OwnedPet* pet = Pets().GetSingle(slot.PetUUID.value())) ranks[&slot] = Pets().RankOf(*pet);
    rest.sort([&](const PetSlot& a, const PetSlot& b) {
        const auto first = ranks.find(&a), second = ranks.find(&b);
        return first != ranks.end() && (second == ranks.end() || first->second > second->second);
    });
    _slots.splice(_slots.end(), rest);
    Pets().News().Sorted.Tell();
}
void PetBag::UnsetMarkForDelete() {
    for (PetSlot& slot : _slots) slot.IsMarkedForDelete.setValue(false);
    OpenBag::IsDeleteMode.setValue(false);
}

// A bag that is too small comes from a broken file. It grows again, and of more pets than ever had room the best stay.
void PetBag::BeginWith(int places) {
    _notifyNewPet.init(false);
    const int least = std::max(Pets().Catalogue().MaxEquipStack(), 1); // whatever file and content say
    const int needed = std::max(least, int(Pets().GetAll().size()));
    // The flag is set even when the size is wrong. With 20 places, 30 pets and places = 25 the bag
    // grows to 25, and the five lowest pets find no room below; with 30 places and 12 pets it
    // stays at 30, even if places is 50.
    const bool isWhole = std::exchange(_initialized, true) && int(_slots.size()) >= needed;
    while (!isWhole && int(_slots.size()) < std::max(places, least)) _slots.emplace_back();
    for (PetSlot& slot : _slots)
        slot.PetUUID.eventValueChanged.add([this, &slot] { Pets().News().SlotUpdated.Tell(&slot); });
    std::set<std::string> seen;
    // Frees places whose pet is unknown or already lies further ahead; the first place of a pet
    // wins.
    for (PetSlot& slot : _slots)
        if (!Pets().IsPetValid(slot.PetUUID.value()) || !seen.insert(slot.PetUUID.value()).second)
            slot.PetUUID.setSilently("");
    for (const OwnedPet* pet : Pets().BestFirst())
        if (PetSlot* free = find(""); free && !seen.contains(pet->UUID)) free->PetUUID.setSilently(pet->UUID);
    // Comes after the filling, or pets that still had room would be erased. The uuid is copied
    // because it belongs to the pet that goes.
    for (const OwnedPet* pet : Pets().GetAll())
        if (!find(pet->UUID)) Pets().Erase(std::string(pet->UUID));
    Pets().FreeSeats();
    Pets().Changed();
}
