// The player's pets in the rocket spaces, and the bag that they lie in. Those that go along bring more rockets with
// each one that he collects.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/pets/PetKeeper.h"

class ZTL_PetConfig : public EggPet {
    ASSET(ZTL_PetConfig, EggPet)
public:
    bool Receive() override;
    void Reveal() override; // on the hatch stage
};

class Factory_ZTL_Pet : public PetCatalogue {
    ASSET(Factory_ZTL_Pet, PetCatalogue)
public:
    static Factory_ZTL_Pet& instance() { return only<Factory_ZTL_Pet>(); }
};

struct ZTL_Pet_Data_Summoned : OwnedPet<Guid> {
    RECORD(ZTL_Pet_Data_Summoned)
};

namespace Game {

class Data_ZTL_Pet : public CDataBlock<Data_ZTL_Pet>, public PetKeeper<ZTL_Pet_Data_Summoned> {
    RECORD(Data_ZTL_Pet)
protected:
    void Init() override;

private:
    PetCatalogue& Catalogue() const override { return Factory_ZTL_Pet::instance(); }
    PetBag<Guid>& Bag() override;
    Guid NewId() const override { return Guid::create(); }
    void TellEquipped(const Guid& guid, int place) override;
    void TellUnequipped(int place) override;
    void TellTotal(double factor) override;
    void TellChanged() override;
};

class Data_ZTL_Inventory : public CDataBlock<Data_ZTL_Inventory> {
    RECORD(Data_ZTL_Inventory)
    static constexpr int SlotCount = 60;
    static PetBag<Guid>& Slots() { return instance()._slots; }
    static bool IsPetSlotAvailable() { return Slots().hasRoom(); }
    int PetSlotCount() const { return _slots.count(); }
    static CValue<bool>& NotifyNewPet() { return *instance()._notifyNewPet; } // the player hasn't seen somebody yet

protected:
    void Init() override;

private:
    PetBag<Guid> _slots;
    Saved<CValue<bool>> _notifyNewPet;
};

} // namespace Game

struct Event_ZTL_Pet_Equipped {
    Guid GUID;
    int SlotIndex = -1;
};
struct Event_ZTL_Pet_Unequipped {
    int Slot = -1;
};
struct Event_ZTL_Inventory_Pet_Updated {}; // anything about the bag, or about who is in it
