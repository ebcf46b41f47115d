// All that happens to the pets of a minigame with a bag: a part of its save block. Every change leaves the bag sorted
// and the total right, and is told by the minigame's own events:
//
//   struct MRV_Pet_Data_Single : OwnedPet<std::string> {
//       RECORD(MRV_Pet_Data_Single)
//   };
//   class DataPet : public CDataBlock<DataPet>, public PetKeeper<MRV_Pet_Data_Single> {
//       RECORD(DataPet)
//       PetCatalogue& Catalogue() const override { return Factory_MRV_Pet::instance(); }
//       void TellUnequipped(int place) override { StaticBus<Event_MRV_pet_Unequipped>::Post({place}); }
//       ...
//   };
//
// Both describe the fields under the names of the minigame.
#pragma once
#include "game/market/pets/EggRecord.h"
#include "game/market/pets/PetBag.h"
#include "game/market/pets/PetCatalogue.h"
#include "game/market/pets/PetTeam.h"

template<class PetId> struct OwnedPet {
    using Id = PetId;
    Id UUID{};             // its own
    std::string ID;        // of its kind
    int LvCraft = 0;       // 0: as it hatched
    bool IsLocked = false; // against being deleted
};

template<class Pet> class PetKeeper : public EggRecord {
public:
    using Id = typename Pet::Id;
    virtual ~PetKeeper() = default;

    // ---- who there is ----
    Pet* GetSingle(const Id& uuid) { // none when it isn't the player's
        auto pet = std::ranges::find(_pets, uuid, &Pet::UUID);
        return pet == _pets.end() ? nullptr : &*pet;
    }
    Ref<EggPet> KindOf(const Id& uuid) { // none when this version of the game has no such pet
        const Pet* pet = GetSingle(uuid);
        return pet ? Catalogue().Get(pet->ID) : nullptr;
    }
    std::vector<Id> GetAllWithSameConfig(const Id& uuid) { // the others of its kind and size, as they came
        std::vector<Id> equals;
        const Pet* pet = GetSingle(uuid);
        for (const Pet& other : _pets)
            if (pet && &other != pet && other.ID == pet->ID && other.LvCraft == pet->LvCraft)
                equals.push_back(other.UUID);
        return equals;
    }
    int EquippedCount() const { return _team.count(); }
    bool IsEquipped(const Id& uuid) const { return _team.find(uuid) >= 0; }
    Id GetEquipped(int place) { return _team.at(place) ? _team.at(place)->value() : Id(); } // may be nobody
    double GetTotalFactor() { // of those who go along, added up; 0 without any
        double total = 0;
        for (int i = 0; _team.at(i); i++) total += factorOf(GetEquipped(i));
        return total;
    }

    // ---- what the player does ----
    // The best go along as long as there are free places beside the player. False, and nothing has changed, when the
    // bag is full.
    bool Add(const EggPet& kind) {
        Pet pet;
        pet.UUID = NewId();
        pet.ID = kind.ID;
        if (!Bag().put(pet.UUID)) return false;
        _pets.push_back(pet);
        std::string& best = BestSummoned(kind.World, kind.EggType, kind.RarityType);
        Ref<EggPet> before = Catalogue().Get(best);
        if (!before || kind.FactorConverted() >= before->FactorConverted()) best = kind.ID;
        if (EquippedCount() < places())
            EquipBest();
        else
            changed();
        return true;
    }
    bool Equip(const Id& uuid) { // in place of the weakest, if need be; how big that one is doesn't count
        if (!GetSingle(uuid)) return false;
        const PetSeat seat = _team.take(uuid, places(), [&](const Id& other) {
            Ref<EggPet> kind = KindOf(other);
            return kind ? kind->FactorConverted() : 0;
        });
        if (!seat) return false;
        if (seat.wasTaken) TellUnequipped(seat.index);
        TellEquipped(uuid, seat.index);
        changed();
        return true;
    }
    bool Unequip(const Id& uuid) {
        if (!leave(uuid)) return false;
        changed();
        return true;
    }
    void EquipBest() {
        for (int i = 0; i < places(); i++) leave(GetEquipped(i));
        const std::vector<Pet*> best = Pets::bestFirst(_pets, [&](const Pet& pet) { return worthOf(pet.UUID); });
        for (int i = 0; i < std::min(places(), int(best.size())); i++) {
            _team.takeFree(best[size_t(i)]->UUID, places());
            TellEquipped(best[size_t(i)]->UUID, i);
        }
        changed();
    }
    void SetLock(const Id& uuid, bool isLocked) {
        if (Pet* pet = GetSingle(uuid)) pet->IsLocked = isLocked;
        changed();
    }
    void DeletePets(const std::vector<Id>& uuids) { // locked ones too
        for (const Id& uuid : uuids) lose(uuid);
        changed();
    }

    bool IsCraftmax(const Id& uuid) {
        const Pet* pet = GetSingle(uuid);
        return pet && pet->LvCraft >= int(Catalogue().Crafts().size());
    }
    bool IsCraftable(const Id& uuid) {
        return GetSingle(uuid) && !IsCraftmax(uuid) && int(GetAllWithSameConfig(uuid).size()) >= usedUp();
    }
    // Makes it bigger with others like it, locked or not. False, and nothing has changed, when that can't be.
    bool Craft(const Id& uuid) {
        if (!IsCraftable(uuid)) return false;
        const std::vector<Id> others = GetAllWithSameConfig(uuid);
        for (int i = 0; i < usedUp(); i++) lose(others[size_t(i)]);
        GetSingle(uuid)->LvCraft++;
        EquipBest();
        return true;
    }

    // After loading, when bag and pets may be of different ages: everybody lies in one place. The bag never was too
    // small for all, but a broken file may say so; then the best stay.
    void Tidy(PetBag<Id>& bag) {
        auto isIn = [&](const Id& uuid) { return std::ranges::count(bag.all(), uuid) > 0; };
        bag.keepOnly([&](const Id& uuid) { return GetSingle(uuid) != nullptr; });
        for (const Pet* pet : Pets::bestFirst(_pets, [&](const Pet& pet) { return worthOf(pet.UUID); }))
            if (!isIn(pet->UUID)) bag.put(pet->UUID);
        std::erase_if(_pets, [&](const Pet& pet) { return !isIn(pet.UUID); });
        freeSeats();
        arrange(bag);
    }

protected:
    virtual PetCatalogue& Catalogue() const = 0;
    virtual PetBag<Id>& Bag() = 0;
    virtual Id NewId() const = 0;
    virtual void TellEquipped(const Id& uuid, int place) = 0;
    virtual void TellUnequipped(int place) = 0;
    virtual void TellTotal(double factor) = 0;
    virtual void TellChanged() = 0; // anything about the bag or who is in it

    // Gives what the file lacks, and mends what can't be.
    void BeginWith() {
        _protectedSummon.init(true);
        _summonedCommonStreak.init(0);
        std::set<Id> known{Id()};
        for (Pet& pet : _pets) {
            while (!known.insert(pet.UUID).second) pet.UUID = NewId();
            pet.LvCraft = std::max(pet.LvCraft, 0);
        }
        _team.ensure(places());
        freeSeats();
    }

    std::list<Pet> _pets; // as they came
    PetTeam<Id> _team;    // who goes along

private:
    int places() const { return Catalogue().MaxEquipStack(); }
    int usedUp() const { return std::max(Catalogue().RequireCraftStack() - 1, 1); }
    double factorOf(const Id& uuid) {
        Ref<EggPet> kind = KindOf(uuid);
        return kind ? kind->FactorConverted() *
                          CraftStep::of(Catalogue().Crafts(), GetSingle(uuid)->LvCraft).ExtendPercent()
                    : 0;
    }
    std::tuple<double, RarityType, int> worthOf(const Id& uuid) {
        Ref<EggPet> kind = KindOf(uuid);
        const Pet* pet = GetSingle(uuid);
        return {factorOf(uuid), kind ? kind->RarityType : RarityType::Common, pet ? pet->LvCraft : 0};
    }
    // Of nobody, of who has one already, and those that there are no more.
    void freeSeats() {
        std::set<Id> seated;
        for (int i = 0; CValue<Id>* seat = _team.at(i); i++)
            if (i >= places() || !GetSingle(seat->value()) || !seated.insert(seat->value()).second)
                seat->setValue(Id());
        TellTotal(GetTotalFactor());
    }
    bool leave(const Id& uuid) {
        const int place = _team.leave(uuid);
        if (place >= 0) TellUnequipped(place);
        return place >= 0;
    }
    void lose(const Id& uuid) {
        leave(uuid);
        std::erase_if(_pets, [&](const Pet& pet) { return pet.UUID == uuid; });
        Bag().remove(uuid);
    }
    void arrange(PetBag<Id>& bag) {
        for (int i = 0; i < places(); i++) bag.move(GetEquipped(i), i);
        bag.sort(places(), [&](const Id& uuid) { return worthOf(uuid); });
    }
    void changed() {
        arrange(Bag());
        TellTotal(GetTotalFactor());
        TellChanged();
    }
};
