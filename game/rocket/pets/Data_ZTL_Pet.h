// The player's pets in the rocket spaces, and the bag that they lie in. Those that go along bring more rockets with
// each one that he collects.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/pets/BagKeeper.h"

class ZTL_PetConfig : public EggPet {
    ASSET(ZTL_PetConfig, EggPet)
public:
    bool Receive() override;
    void Reveal() override; // on the hatch stage, or by a word to who flies or is about to
};

class Factory_ZTL_Pet : public PetCatalogue {
    ASSET(Factory_ZTL_Pet, PetCatalogue)
public:
    static Factory_ZTL_Pet& instance() { return only<Factory_ZTL_Pet>(); }
};

struct ZTL_Pet_Data_Summoned : OwnedPet {
    RECORD(ZTL_Pet_Data_Summoned)
};

namespace Game {

class Data_ZTL_Pet : public CDataBlock<Data_ZTL_Pet>, public PetKeeperOf<ZTL_Pet_Data_Summoned, BagKeeper> {
    RECORD(Data_ZTL_Pet)
    PetCatalogue& Catalogue() const override { return Factory_ZTL_Pet::instance(); }
    PetBag& Bag() const override;

protected:
    void Init() override;

private:
    void TellEquipped(const std::string& guid, int place) override;
    void TellUnequipped(int place) override;
    void TellTotal(double factor) override;
    void TellChanged() override;
};

class Data_ZTL_Inventory : public CDataBlock<Data_ZTL_Inventory> {
    RECORD(Data_ZTL_Inventory)
    static constexpr int SlotCount = 60;
    static PetBag& Slots() { return instance()._slots; }
    static bool IsPetSlotAvailable() { return Slots().hasRoom(); }
    int PetSlotCount() const { return _slots.count(); }
    static CValue<bool>& IsNotified() { return *instance()._isNotified; } // the player hasn't seen somebody yet

protected:
    void Init() override;

private:
    PetBag _slots;
    Saved<CValue<bool>> _isNotified;
};

} // namespace Game

struct Event_ZTL_Pet_Equipped {
    std::string GUID;
    int SlotIndex = -1;
};
struct Event_ZTL_Pet_Unequipped {
    int Slot = -1;
};
struct Event_ZTL_Inventory_Pet_Updated {}; // anything about the bag, or about who is in it
