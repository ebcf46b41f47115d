/*
 * Ties the pets and the bag of the towers to the shared pet keeping code. DataPet supplies the
 * catalogue, the bag and the news, and its Tell methods turn what the keeper reports into events
 * on the StaticBus. DataInventory holds the places that pets lie in. When the total of the pets
 * changes, CoinFactor in MRV_Static is loaded anew, so readers of that value need not ask the
 * pets.
 */
#include "game/tower/pets/DataPet.h"

#include "game/tower/pets/Factory_MRV_Pet.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(MRV_Pet_Data_Single) {
    d.field<std::string>("_UUID", &Self::UUID);
    d.field<std::string>("_ID", &Self::ID);
    d.field<bool>("_isLocked", &Self::IsLocked);
    d.field<int>("_lvCraft", &Self::LvCraft);
    d.field<bool>("_isDirty", &Self::IsDirty);
}
void MRV_Pet_Data_Single::Craft() {
    // The base does the crafting first, so whoever hears the event finds the new level.
    OwnedPet::Craft();
    StaticBus<Event_MRV_Pet_Crafted>::Post({UUID});
}

DESCRIBE(Factory_MRV_Inventory) {
    FIELDS(_maxPetSlotStack)
    d.within("maxPetSlotStack", 1, 1000);
}

void MRV_Static::LoadCoinFactor() { CoinFactor.setValue(Game::Pet::DataPet::instance().GetTotalCoinFactor()); }

namespace Game {

namespace Pet {

DESCRIBE(DataPet) {
    d.field<bool>("_initialized", &Self::_initialized);
    d.field<decltype(Self::_bestSummoned)>("_bestSummoned", &Self::_bestSummoned);
    d.field<decltype(Self::_petData)>("_petData", &Self::_petData);
    // The quoted name is not always that of the member: _pets goes by _petDataSingle, and _team by
    // _equipPets.
    d.field<decltype(Self::_pets)>("_petDataSingle", &Self::_pets);
    d.field<decltype(Self::_team)>("_equipPets", &Self::_team);
    d.field<decltype(Self::_equippedCount)>("_equippedCount", &Self::_equippedCount);
    d.field<decltype(Self::_hatchedEggCount)>("_hatchedEggCount", &Self::_hatchedEggCount);
    d.field<decltype(Self::_summonedCommonStreak)>("_summonedCommonStreak", &Self::_summonedCommonStreak);
    d.field<decltype(Self::_protectedSummon)>("_protectedSummon", &Self::_protectedSummon);
    OPERATIONS(EquippedCount, GetTotalCoinFactor)
}

void DataPet::Init() {
    CDataBlock::Init();
    BeginWith();
    _initialized = true;
}

PetCatalogue& DataPet::Catalogue() const { return Factory_MRV_Pet::instance(); }
PetBag& DataPet::Bag() const { return DataInventory::instance(); }
BagNews& DataPet::News() const {
    struct TowerBagNews : BagNews {
        TowerBagNews() {
            PetUpdated.Is<Event_MRV_Inventory_Pet_Updated>();
            UpdateEquipped.Is<Event_MRV_Inventory_Slot_Pet_UpdateEquipped>();
            SlotUpdated.Is<Event_MRV_Inventory_Slot_Pet_Updated>();
            // A rewritten slot is told by the same event as an updated one, so listeners can't
            // tell the two apart.
            SlotRewritten.Is<Event_MRV_Inventory_Slot_Pet_Updated>();
            SlotSelected.Is<Event_MRV_Inventory_Slot_Pet_Selected>();
            SlotClicked.Is<Event_MRV_Inventory_Slot_Clicked>();
            DeleteModeToggled.Is<Event_MRV_Inventory_DeleteMode_Toggle>();
            TryEquipBest.Is<Event_MRV_Inventory_TryEquipBest>();
        }
    };
    // Made at the first call and never deleted, so the reference stays good until the program
    // ends.
    static TowerBagNews& only = *new TowerBagNews;
    return only;
}
void DataPet::TellEquipped(const std::string& uuid, int place) {
    StaticBus<Event_MRV_Pet_Equipped>::Post({uuid, place});
}
void DataPet::TellUnequipped(int place) { StaticBus<Event_MRV_pet_Unequipped>::Post({place}); }
// The number handed over is not used: LoadCoinFactor asks DataPet for the total itself.
void DataPet::TellTotal(double) { MRV_Static::LoadCoinFactor(); }

} // namespace Pet

DESCRIBE(DataInventory) {
    d.field<bool>("_initialized", &Self::_initialized);
    d.field<decltype(Self::_slots)>("_slotPets", &Self::_slots);
    d.field<decltype(Self::_notifyNewPet)>("_notifyNewPet", &Self::_notifyNewPet);
    OPERATIONS(PetSlotCount)
}

void DataInventory::Init() {
    CDataBlock::Init();
    BeginWith(Factory_MRV_Inventory::MaxPetSlotStack());
}

} // namespace Game
