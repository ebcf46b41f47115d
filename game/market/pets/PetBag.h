// Where each pet of a player lies: a row of places, each for one pet or nobody. The pets that go along lie in the first
// ones, all others behind them. The base of a save block:
//
//   class DataInventory : public CDataBlock<DataInventory>, public PetBag {
//       RECORD(DataInventory)
//       BagKeeper& Pets() const override { return Pet::DataPet::instance(); }
//       ...
//   };
//   DESCRIBE(DataInventory) { d.field<decltype(Self::_slots)>("_slotPets", &Self::_slots); ... }
#pragma once
#include "engine/describe/Describe.h"

class BagKeeper;
class EggPet;

struct PetSlot {
    RECORD(PetSlot)
    bool IsEmpty() const { return PetUUID.value().empty(); }
    CValue<std::string> PetUUID{""};
    CValue<bool> IsMarkedForDelete{false}; // while the bag lies open

    // Given, and not called by the game yet
    CValue<std::string>& PetGUID() { return PetUUID; }
};
template<> struct Kind<PetSlot> {
    static bool read(PetSlot& f, const Value& v, Reading& r) { // older files hold the bare pets
        return v.isMap() ? readFields(PetSlot::classInfo(), &f, v, r)
                         : Kind<CValue<std::string>>::read(f.PetUUID, v, r);
    }
    static Value write(const PetSlot& f) { return writeFields(PetSlot::classInfo(), &f); }
    static void copy(PetSlot& to, const PetSlot& from) { copyFields(PetSlot::classInfo(), &to, &from); }
    static const ClassInfo* record(const PetSlot&) { return &PetSlot::classInfo(); }
};

struct PetSlots : std::list<PetSlot> {
    std::string idName = "PetUUID"; // what files call the pet of a place
};
template<> struct Kind<PetSlots> : Kind<std::list<PetSlot>> {
    static Value write(const PetSlots& f) {
        Value slots = Kind<std::list<PetSlot>>::write(f);
        for (Value& slot : slots.items()) slot.entries().front().first = f.idName;
        return slots;
    }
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
    // After loading, when bag and pets may be of different ages: everybody lies in one place. A bag that there was
    // before keeps its size.
    void BeginWith(int places);

    bool _initialized = false; // it has got its places
    PetSlots _slots;
    Saved<CValue<bool>> _notifyNewPet;

private:
    PetSlot* find(const std::string& uuid); // with nobody: the first free place
};
