// The player's pets in the towers, and the bag that they lie in.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/pets/BagKeeper.h"
#include "game/tower/pets/TowerPetEvents.h"

struct MRV_Pet_Data_Single : OwnedPet {
    RECORD(MRV_Pet_Data_Single)
    using OwnedPet::OwnedPet;
    void Craft() override;
};

using MRV_Pet_Data = PetRecord;
using MRV_Inventory_Slot_Data_Pet = PetSlot;

class Factory_MRV_Inventory : public Asset {
    ASSET(Factory_MRV_Inventory, Asset)
public:
    static int MaxPetSlotStack() { return only<Factory_MRV_Inventory>()._maxPetSlotStack; }

private:
    int _maxPetSlotStack = 60; // a bag that is older than a change keeps its size
};

namespace Game {

namespace Pet {
class DataPet : public CDataBlock<DataPet>,
                public PetKeeperOf<MRV_Pet_Data_Single, BagKeeper, PetsById<MRV_Pet_Data_Single>> {
    RECORD(DataPet)
    PetCatalogue& Catalogue() const override;
    PetBag& Bag() const override;
    BagNews& News() const override;
    void EquipTopBestPets() { EquipBest(); }
    void TellEquipped(const std::string& uuid, int place) override;

protected:
    void Init() override;

private:
    void TellUnequipped(int place) override;
    void TellUpdated(const std::string& uuid) override { StaticBus<Event_MRV_Pet_Updated>::Post({uuid}); }
    void TellDeleted(const std::string& uuid) override { StaticBus<Event_MRV_Pet_Deleted>::Post({uuid}); }
    void TellTotal(double factor) override;

    bool _initialized = false; // there have been places for those who go along
};
} // namespace Pet

class DataInventory : public CDataBlock<DataInventory>, public PetBag {
    RECORD(DataInventory)
    BagKeeper& Pets() const override { return Pet::DataPet::instance(); }

protected:
    void Init() override;
};

} // namespace Game
