// All that happens to the pets of a minigame with a bag: a part of its save block. Every change leaves the bag sorted
// and the total right, and is told by the minigame's own events:
//
//   struct MRV_Pet_Data_Single : OwnedPet {
//       RECORD(MRV_Pet_Data_Single)
//   };
//   class DataPet : public CDataBlock<DataPet>, public PetKeeperOf<MRV_Pet_Data_Single> {
//       RECORD(DataPet)
//       PetCatalogue& Catalogue() const override { return Factory_MRV_Pet::instance(); }
//       void TellUnequipped(int place) override { StaticBus<Event_MRV_pet_Unequipped>::Post({place}); }
//       ...
//   };
//
// Both describe the fields under the names of the minigame.
#pragma once
#include <list>

#include "game/market/pets/EggRecord.h"
#include "game/market/pets/PetBag.h"
#include "game/market/pets/PetCatalogue.h"
#include "game/market/pets/PetTeam.h"

struct OwnedPet {
    std::string UUID;      // its own; nobody has an empty one
    std::string ID;        // of its kind
    int LvCraft = 0;       // 0: as it hatched
    bool IsLocked = false; // against being deleted
};

class PetKeeper : public EggRecord {
public:
    virtual ~PetKeeper() = default;
    virtual PetCatalogue& Catalogue() const = 0;
    virtual PetBag& Bag() const = 0;

    // ---- who there is ----
    virtual OwnedPet* GetSingle(const std::string& uuid) const = 0; // none when it isn't the player's
    Ref<EggPet> KindOf(const std::string& uuid) const;     // none when this version of the game has no such pet
    std::string FactorText(const std::string& uuid) const; // with what crafting has made of it
    std::vector<std::string> GetAllWithSameConfig(const std::string& uuid) const; // others of its kind and size
    int EquippedCount() const { return _team.count(); }
    bool IsEquipped(const std::string& uuid) const { return _team.find(uuid) >= 0; }
    std::string GetEquipped(int place) const; // may be nobody
    double GetTotalFactor() const;            // of those who go along, added up; 0 without any

    // ---- what the player does ----
    // The best go along as long as there are free places beside the player. False, and nothing has changed, when the
    // bag is full.
    bool Add(const EggPet& kind);
    bool Equip(const std::string& uuid); // in place of the weakest, if need be; how big that one is doesn't count
    bool Unequip(const std::string& uuid);
    void EquipBest();
    void SetLock(const std::string& uuid, bool isLocked);
    void DeletePets(const std::vector<std::string>& uuids); // locked ones too

    bool IsCraftmax(const std::string& uuid) const;
    bool IsCraftable(const std::string& uuid) const;
    // Makes it bigger with others like it, locked or not. False, and nothing has changed, when that can't be.
    bool Craft(const std::string& uuid);

    // After loading, when bag and pets may be of different ages: everybody lies in one place. The bag never was too
    // small for all, but a broken file may say so; then the best stay.
    void Tidy(PetBag& bag);

protected:
    virtual void TellEquipped(const std::string& uuid, int place) = 0;
    virtual void TellUnequipped(int place) = 0;
    virtual void TellTotal(double factor) = 0;
    virtual void TellChanged() = 0; // anything about the bag or who is in it

    void BeginWith(); // gives what the file lacks, and mends what can't be

    PetTeam<std::string> _team; // who goes along

private:
    virtual std::vector<OwnedPet*> All() const = 0; // as they came
    virtual OwnedPet& Append() = 0;
    virtual void Erase(const std::string& uuid) = 0;

    int places() const { return Catalogue().MaxEquipStack(); }
    int usedUp() const { return std::max(Catalogue().RequireCraftStack() - 1, 1); }
    double factorOf(const std::string& uuid) const;
    std::tuple<double, RarityType, int> worthOf(const std::string& uuid) const;
    std::vector<OwnedPet*> bestFirst() const;
    void freeSeats();
    bool leave(const std::string& uuid);
    void lose(const std::string& uuid);
    void arrange(PetBag& bag);
    void changed();
};

template<class Pet> class PetKeeperOf : public PetKeeper {
public:
    OwnedPet* GetSingle(const std::string& uuid) const override {
        auto pet = std::ranges::find(_pets, uuid, &Pet::UUID);
        return pet == _pets.end() ? nullptr : &*pet;
    }

protected:
    mutable std::list<Pet> _pets;

private:
    std::vector<OwnedPet*> All() const override {
        std::vector<OwnedPet*> all;
        for (Pet& pet : _pets) all.push_back(&pet);
        return all;
    }
    OwnedPet& Append() override { return _pets.emplace_back(); }
    void Erase(const std::string& uuid) override {
        std::erase_if(_pets, [&](const Pet& pet) { return pet.UUID == uuid; });
    }
};
