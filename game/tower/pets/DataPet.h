// The player's pets in the towers, and the bag that they lie in.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/pets/BagKeeper.h"

struct MRV_Pet_Data_Single : OwnedPet {
    RECORD(MRV_Pet_Data_Single)
};

namespace Game {

namespace Pet {
class DataPet : public CDataBlock<DataPet>, public PetKeeperOf<MRV_Pet_Data_Single, BagKeeper> {
    RECORD(DataPet)
    PetCatalogue& Catalogue() const override;
    PetBag& Bag() const override;

protected:
    void Init() override;

private:
    void TellEquipped(const std::string& uuid, int place) override;
    void TellUnequipped(int place) override;
    void TellTotal(double factor) override;
    void TellChanged() override;
};
} // namespace Pet

class DataInventory : public CDataBlock<DataInventory> {
    RECORD(DataInventory)
    static constexpr int MaxPetSlotStack = 60;
    static PetBag& SlotPets() { return instance()._slotPets; }
    static bool IsPetSlotAvailable() { return SlotPets().hasRoom(); }
    int PetSlotCount() const { return _slotPets.count(); }
    static CValue<bool>& NotifyNewPet() { return *instance()._notifyNewPet; } // the player hasn't seen somebody yet

protected:
    void Init() override;

private:
    PetBag _slotPets;
    Saved<CValue<bool>> _notifyNewPet;
};

} // namespace Game
