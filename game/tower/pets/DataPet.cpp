#include "game/tower/pets/DataPet.h"

#include "game/tower/pets/Factory_MRV_Pet.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(MRV_Pet_Data_Single) {
    d.field<std::string>("UUID", &Self::UUID);
    d.field<std::string>("ID", &Self::ID);
    d.field<int>("lvCraft", &Self::LvCraft);
    d.field<bool>("isLocked", &Self::IsLocked);
    d.field<bool>("isDirty", &Self::IsDirty);
}
void MRV_Pet_Data_Single::Craft() {
    OwnedPet::Craft();
    StaticBus<Event_MRV_Pet_Crafted>::Post({UUID});
}

DESCRIBE(Factory_MRV_Inventory) { FIELDS(_maxPetSlotStack) }

void MRV_Static::LoadCoinFactor() { CoinFactor.setValue(Game::Pet::DataPet::instance().GetTotalCoinFactor()); }

namespace Game {

namespace Pet {

DESCRIBE(DataPet) {
    d.field<decltype(Self::_petData)>("petData", &Self::_petData);
    d.field<decltype(Self::_pets)>("petDataSingle", &Self::_pets);
    d.field<decltype(Self::_team)>("equipPets", &Self::_team);
    d.field<decltype(Self::_bestSummoned)>("bestSummoned", &Self::_bestSummoned);
    d.field<decltype(Self::_hatchedEggCount)>("hatchedEggCount", &Self::_hatchedEggCount);
    d.field<decltype(Self::_protectedSummon)>("protectedSummon", &Self::_protectedSummon);
    d.field<decltype(Self::_summonedCommonStreak)>("summonedCommonStreak", &Self::_summonedCommonStreak);
    OPERATIONS(EquippedCount, GetTotalCoinFactor)
}

void DataPet::Init() {
    CDataBlock::Init();
    BeginWith();
}

PetCatalogue& DataPet::Catalogue() const { return Factory_MRV_Pet::instance(); }
PetBag& DataPet::Bag() const { return DataInventory::instance(); }
void DataPet::TellEquipped(const std::string& uuid, int place) {
    StaticBus<Event_MRV_Pet_Equipped>::Post({uuid, place});
}
void DataPet::TellUnequipped(int place) { StaticBus<Event_MRV_pet_Unequipped>::Post({place}); }
void DataPet::TellTotal(double) { MRV_Static::LoadCoinFactor(); }

} // namespace Pet

DESCRIBE(DataInventory) {
    d.field<decltype(Self::_slots)>("slotPets", &Self::_slots);
    d.field<decltype(Self::_notifyNewPet)>("notifyNewPet", &Self::_notifyNewPet);
    OPERATIONS(PetSlotCount)
}

void DataInventory::Init() {
    CDataBlock::Init();
    BeginWith(Factory_MRV_Inventory::MaxPetSlotStack());
}

} // namespace Game
