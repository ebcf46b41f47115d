/*
 * Keeps a minigame's pets and its team, and posts events when they change. PetCollection holds the
 * rules that digging and bombing share; their two DataPet blocks differ in which pets count as
 * equal for a craft and in how a new one joins the team. PetData picks the block by the type of
 * the minigame. A change is made first and told afterwards, so listeners read the new state.
 */
#include "game/dig/pets/PetCollection.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/minigames/DataMinigame.h"

namespace DiggerMode::Pet {

DESCRIBE(PetInstanceData) {
    d.field<std::string>("UUID", &Self::UUID);
    d.field<std::string>("ID", &Self::ID);
    d.field<int>("LvCraft", &Self::LvCraft);
    d.field<bool>("IsLocked", &Self::IsLocked);
    d.field<bool>("_isDirty", &Self::IsDirty);
}
DESCRIBE(PetCollection) {
    d.field<decltype(Self::_pets)>("_pets", &Self::_pets);
    // The quoted name is the key and need not match the member: "_equipPets" stands for _team, as
    // "_isDirty" does for IsDirty above.
    d.field<decltype(Self::_team)>("_equipPets", &Self::_team);
    d.field<decltype(Self::_equippedCount)>("_equippedCount", &Self::_equippedCount);
    d.field<decltype(Self::_protectedSummon)>("_protectedSummon", &Self::_protectedSummon);
    d.field<decltype(Self::_summonedCommonStreak)>("_summonedCommonStreak", &Self::_summonedCommonStreak);
}
DESCRIBE(DataPet) { OPERATIONS(EquippedCount) }

void PetInstanceData::Craft() {
    OwnedPet::Craft();
    // Posted after the base has done its part, so listeners meet the pet as the craft has left it.
    StaticBus<EventPetCrafted>::Post({this});
}
Ref<PetKind> PetInstanceData::Config() const { return PetFactory::instance().Get(ID); }
double PetInstanceData::Worth() const { return PetFactory::instance().Worth(ID, LvCraft); }

PetCatalogue& PetCollection::Catalogue() const { return PetFactory::instance(); }

// Cuts a collection that is too large down to MAX_PET_SLOTS. Equipped pets move to the front and
// both groups stay sorted by worth: of 103 pets with 3 equipped, those 3 and the first 97 of the
// others remain.
void PetCollection::BeginWith() {
    PetKeeper::BeginWith();
    if (_pets.size() <= MAX_PET_SLOTS) return;
    std::vector<OwnedPet*> best = BestFirst();
    std::ranges::stable_partition(best, [&](const OwnedPet* pet) { return IsEquipped(pet->UUID); });
    const std::set<const OwnedPet*> kept(best.begin(), best.begin() + MAX_PET_SLOTS);
    // Compares addresses, which works because _pets is a list: its elements don't move while
    // others are erased.
    std::erase_if(_pets, [&](const PetInstanceData& pet) { return !kept.contains(&pet); });
}

// Runs until the team has no further place. A place without an owned pet is skipped, so an index
// in the result is not a place number.
std::vector<PetInstanceData*> PetCollection::GetEquippedPets() {
    std::vector<PetInstanceData*> pets;
    for (int i = 0; _team.at(i); i++)
        if (PetInstanceData* pet = GetSingle(EquippedAt(i))) pets.push_back(pet);
    return pets;
}
bool PetCollection::IsUnlocked(std::string_view ID) const {
    return std::ranges::find(_pets, ID, &PetInstanceData::ID) != _pets.end();
}

PetSeat PetCollection::EquipPet(const std::string& uuid) {
    const PetSeat seat = Take(uuid);
    if (!seat) return seat;
    TellEquipped(uuid, seat.index);
    Changed();
    return seat;
}
// The pointer leads into the list and holds until this pet is removed. EventPetDataChanged has
// gone out before the caller gets it.
PetInstanceData* PetCollection::AddNewPet(std::string_view ID) {
    if (!HasRoom()) {
        logWarning("Pet inventory is full. Cannot add new pet.");
        return nullptr;
    }
    PetInstanceData& pet = CreateSingleData(ID);
    Changed();
    return &pet;
}

// The uuid comes by value because a caller may pass the pet's own UUID, which is gone after
// RemoveSingle, while UnequipPet still needs it.
bool PetCollection::DeletePet(std::string uuid) {
    if (!RemoveSingle(uuid)) return false;
    UnequipPet(uuid);
    Changed();
    return true;
}

void PetCollection::TellEquipped(const std::string& uuid, int place) {
    StaticBus<EventPetEquipped>::Post({uuid, place});
}
void PetCollection::TellUnequipped(int place) { StaticBus<EventPetUnequipped>::Post({place}); }
void PetCollection::Changed() { StaticBus<EventPetDataChanged>::Post(); }

void DataPet::Init() {
    CDataBlock::Init();
    BeginWith();
}
std::vector<OwnedPet*> DataPet::GetAllWithSameConfig(const std::string& uuid) const {
    std::vector<OwnedPet*> equals = Like(uuid, false);
    // Taking the smaller number means that resize can cut but never append null pointers: with 5
    // equal pets and 2 used up, the first 2 stay.
    equals.resize(std::min(equals.size(), size_t(UsedUp())));
    return equals;
}

PetCollection* PetData::Known() {
    const MinigameType type = Game::DataMinigame::Type().value();
    if (type == MinigameType::Dremlock) return &BombMode::Pet::DataPet::instance();
    if (type == MinigameType::Cavrosk) return &DataPet::instance();
    logError(format("Unsupported MinigameType: {}", nameOf(type)));
    return nullptr;
}
PetCollection& PetData::Current() {
    PetCollection* pets = Known();
    return pets ? *pets : DataPet::instance();
}
void PetData::Save() {
    // Its result is dropped. For an unsupported minigame this logs the error, and the save below
    // still runs.
    Current();
    Game::DataMinigame::Save(); // and all others that are loaded
}

} // namespace DiggerMode::Pet

namespace BombMode::Pet {

DESCRIBE(DataPet) {}

bool DataPet::TryAutoEquipNewPet(const std::string& uuid) {
    // Asked before the base is, whose false doesn't tell a full team from a pet that couldn't be
    // equipped.
    const bool isFull = _team.isFull(Places());
    if (isFull) logInfo("[DataPet] Cannot auto-equip new pet: all slots are full");
    if (isFull || !PetCollection::TryAutoEquipNewPet(uuid)) return false;
    const Ref<PetKind> kind = KindOf(uuid);
    logInfo(format("[DataPet] Auto-equipped new pet at slot {0}: {1}", _team.find(uuid), kind ? kind->PetName : ""));
    return true;
}

void DataPet::Init() {
    CDataBlock::Init();
    BeginWith();
}

} // namespace BombMode::Pet
