// Where each pet of a player lies: a row of places, each for one pet or nobody. The pets that go along lie in the first
// ones, all others behind them. The base of a save block:
//
//   class DataInventory : public CDataBlock<DataInventory>, public PetBag {
//       RECORD(DataInventory)
//       BagKeeper& Pets() const override { return Pet::DataPet::instance(); }
//       ...
//   };
//   DESCRIBE(DataInventory) { d.field<decltype(Self::_slots)>("slotPets", &Self::_slots); ... }
#pragma once
#include "engine/base/StaticBus.h"
#include "engine/describe/Kinds.h"

class BagKeeper;
class EggPet;

struct PetSlot;
struct EventBagSlotUpdated { // another pet lies there, or nobody any more
    PetSlot* Data = nullptr;
};

struct PetSlot {
    PetSlot() {
        PetUUID.eventValueChanged.add([this] { StaticBus<EventBagSlotUpdated>::Post({this}); });
    }
    bool IsEmpty() const { return PetUUID.value().empty(); }
    CValue<std::string>& PetGUID() { return PetUUID; }

    CValue<std::string> PetUUID{""};
    CValue<bool> IsMarkedForDelete{false}; // while the bag lies open
};

// Files hold the bare list of pets.
template<> struct Kind<PetSlot> {
    static bool read(PetSlot& f, const Value& v, Reading& r) {
        return Kind<CValue<std::string>>::read(f.PetUUID, v, r);
    }
    static Value write(const PetSlot& f) { return Kind<CValue<std::string>>::write(f.PetUUID); }
    static void copy(PetSlot& to, const PetSlot& from) { to.PetUUID.setSilently(from.PetUUID.value()); }
};

class PetBag {
public:
    virtual ~PetBag() = default;
    virtual BagKeeper& Pets() const = 0;

    std::list<PetSlot>& SlotPets() { return _slots; } // as many as ever, one at least; a place keeps its address
    int PetSlotCount() const;                         // that are taken
    bool IsPetSlotAvailable() const { return PetSlotCount() < int(_slots.size()); }
    CValue<bool>& NotifyNewPet() { return *_notifyNewPet; } // the player hasn't seen somebody yet

    // The best go along as long as there are free places beside the player. False, and nothing has changed, when the
    // bag is full.
    bool TryAddNewPet(const EggPet& config);
    void MovePetToEquipSlot(const std::string& uuid, int targetIndex); // who lay there goes to where this one came from
    bool RemoveAndSwapBack(const std::string& uuid);                   // the last one in the bag takes its place
    void SortNonEquippedPets();                                        // the best first, free places last
    void UnsetMarkForDelete();

protected:
    // After loading, when bag and pets may be of different ages: everybody lies in one place.
    void BeginWith(int places);

    std::list<PetSlot> _slots;
    Saved<CValue<bool>> _notifyNewPet;

private:
    PetSlot* find(const std::string& uuid); // with nobody: the first free place
};
