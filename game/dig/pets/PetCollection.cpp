#include "game/dig/pets/PetCollection.h"

#include <set>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/minigames/DataMinigame.h"

namespace DiggerMode::Pet {

DESCRIBE(PetInstanceData) { FIELDS(UUID, ID, LvCraft, IsLocked, _isDirty) }
DESCRIBE(PetCollection) { FIELDS(_pets, _equipPets, _protectedSummon, _summonedCommonStreak) }
DESCRIBE(DataPet) { OPERATIONS(EquippedCount) }

void DataPet::Init() {
    CDataBlock::Init();
    BeginWith();
}

PetInstanceData::PetInstanceData(std::string_view ID) : UUID(Guid::create().text()), ID(ID) {}

Ref<PetConfig> PetInstanceData::Config() const { return PetFactory::instance().Get(ID); }
double PetInstanceData::Worth() const {
    Ref<PetConfig> config = Config();
    // A later version may know higher levels.
    return config ? config->Worth(std::min(LvCraft, int(PetFactory::instance().Crafts().size()))) : 0;
}
void PetInstanceData::SetLock(bool isLocked) {
    IsLocked = isLocked;
    _isDirty = true;
}
void PetInstanceData::Craft() {
    LvCraft++;
    _isDirty = true;
    StaticBus<EventPetCrafted>::Post({this});
}

void PetCollection::BeginWith() {
    _protectedSummon.init(true);
    _summonedCommonStreak.init(0);
    SummonedCommonStreak().setSilently(std::clamp(SummonedCommonStreak().value(), 0, 5));
    _equipPets.ensure(PetFactory::instance().MaxEquipStack());

    std::set<std::string> uuids, free, equipped;
    for (PetInstanceData& pet : _pets) {
        pet.LvCraft = std::max(pet.LvCraft, 0);
        if (pet.UUID.empty() || !uuids.insert(pet.UUID).second) uuids.insert(pet.UUID = Guid::create().text());
        // A kind that this version doesn't know stays at home, until there is one that does.
        if (pet.Config()) free.insert(pet.UUID);
    }
    for (int i = 0; CValue<std::string>* place = _equipPets.at(i); i++)
        if (free.erase(place->value()))
            equipped.insert(place->value());
        else
            place->setValue(""); // nobody, or the same one once more
    if (_pets.size() <= MAX_PET_SLOTS) return;

    auto best = Pets::bestFirst(
        _pets, [&](const PetInstanceData& pet) { return equipped.contains(pet.UUID) ? INFINITY : pet.Worth(); });
    const std::set<const PetInstanceData*> kept(best.begin(), best.begin() + MAX_PET_SLOTS);
    std::erase_if(_pets, [&](const PetInstanceData& pet) { return !kept.contains(&pet); });
}

void PetCollection::changed(bool alone) {
    StaticBus<EventPetDataChanged>::Post();
    save(alone);
}

PetInstanceData* PetCollection::GetSingle(std::string_view uuid) {
    auto pet = std::ranges::find(_pets, uuid, &PetInstanceData::UUID);
    return pet == _pets.end() ? nullptr : &*pet;
}
std::vector<PetInstanceData*> PetCollection::GetEquippedPets() {
    std::vector<PetInstanceData*> pets;
    for (int i = 0; CValue<std::string>* place = _equipPets.at(i); i++)
        if (PetInstanceData* pet = GetSingle(place->value())) pets.push_back(pet);
    return pets;
}
std::vector<PetInstanceData*> PetCollection::GetAllWithSameConfig(std::string_view uuid) {
    std::vector<PetInstanceData*> equals;
    const PetInstanceData* pet = GetSingle(uuid);
    if (!pet) return equals;
    const size_t most = CraftsAnyLevel() ? _pets.size() : size_t(PetFactory::instance().RequireCraftStack() - 1);
    for (PetInstanceData& other : _pets)
        if (equals.size() < most && &other != pet && other.ID == pet->ID &&
            (CraftsAnyLevel() || other.LvCraft == pet->LvCraft))
            equals.push_back(&other);
    return equals;
}
bool PetCollection::IsUnlocked(std::string_view ID) const {
    return std::ranges::find(_pets, ID, &PetInstanceData::ID) != _pets.end();
}

PetInstanceData* PetCollection::AddNewPet(std::string_view ID) {
    if (_pets.size() >= MAX_PET_SLOTS) {
        logWarning("Pet inventory is full. Cannot add new pet.");
        return nullptr;
    }
    PetInstanceData& pet = _pets.emplace_back(ID);
    changed(false);
    return &pet;
}
// By value: they may belong to the pets themselves.
void PetCollection::RemovePets(std::vector<std::string> uuids) {
    if (!std::erase_if(_pets, [&](const PetInstanceData& pet) { return std::ranges::count(uuids, pet.UUID); })) return;
    for (const std::string& uuid : uuids)
        if (int place = _equipPets.leave(uuid); place >= 0) StaticBus<EventPetUnequipped>::Post({place});
    changed();
}

bool PetCollection::EquipPet(const std::string& uuid) {
    const PetSeat seat = _equipPets.take(uuid, PetFactory::instance().MaxEquipStack(), [&](const std::string& uuid) {
        const PetInstanceData* pet = GetSingle(uuid);
        return pet && pet->Config() ? pet->Config()->FactorConverted() : 0;
    });
    if (!seat) return false;
    if (seat.wasTaken) StaticBus<EventPetUnequipped>::Post({seat.index});
    StaticBus<EventPetEquipped>::Post({uuid, seat.index});
    changed();
    return true;
}
bool PetCollection::TryAutoEquipNewPet(const std::string& uuid) {
    const PetSeat seat = _equipPets.takeFree(uuid, PetFactory::instance().MaxEquipStack());
    if (!seat) return false;
    StaticBus<EventPetEquipped>::Post({uuid, seat.index});
    changed();
    return true;
}
bool PetCollection::UnequipPet(const std::string& uuid) {
    const int index = _equipPets.leave(uuid);
    if (index < 0) return false;
    StaticBus<EventPetUnequipped>::Post({index});
    changed();
    return true;
}
void PetCollection::EquipBestPets() {
    const int places = PetFactory::instance().MaxEquipStack();
    for (int i = 0; i < places; i++) {
        if (_equipPets.at(i)->value().empty()) continue;
        _equipPets.at(i)->setValue("");
        StaticBus<EventPetUnequipped>::Post({i});
    }
    auto best = Pets::bestFirst(_pets, [](const PetInstanceData& pet) { return pet.Worth(); });
    std::erase_if(best, [](PetInstanceData* pet) { return !pet->Config(); });
    for (int i = 0; i < std::min(places, int(best.size())); i++) {
        _equipPets.at(i)->setValue(best[size_t(i)]->UUID);
        StaticBus<EventPetEquipped>::Post({best[size_t(i)]->UUID, i});
    }
    changed();
}

void PetCollection::setLock(std::string_view uuid, bool isLocked) {
    PetInstanceData* pet = GetSingle(uuid);
    if (!pet || pet->IsLocked == isLocked) return;
    pet->SetLock(isLocked);
    changed();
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

} // namespace DiggerMode::Pet

namespace BombMode::Pet {

DESCRIBE(DataPet) {}

void DataPet::Init() {
    CDataBlock::Init();
    BeginWith();
}

} // namespace BombMode::Pet
