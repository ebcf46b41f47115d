// All that happens to the pets of a player: a part of the minigame's save block, which names fields, events and steps.
//
//   struct PetInstanceData : OwnedPet {
//       RECORD(PetInstanceData)
//       using OwnedPet::OwnedPet;
//       void Craft() override { OwnedPet::Craft(), StaticBus<EventPetCrafted>::Post({this}); }
//   };
//   class DataPet : public CDataBlock<DataPet>, public PetKeeperOf<PetInstanceData> {
//       RECORD(DataPet)
//       PetCatalogue& Catalogue() const override { return PetFactory::instance(); }
//       void TellUnequipped(int place) override { StaticBus<EventPetUnequipped>::Post({place}); }
//       ...
//   };
//
// Where pets lie in a bag, it stands on a BagKeeper.
#pragma once
#include <list>

#include "game/market/pets/EggRecord.h"
#include "game/market/pets/PetCatalogue.h"
#include "game/market/pets/PetTeam.h"

struct OwnedPet {
    std::string UUID;      // its own; nobody has an empty one
    std::string ID;        // of its kind
    int LvCraft = 0;       // 0: as it hatched
    bool IsLocked = false; // against being deleted
    bool IsDirty = false;  // locked or crafted, and not shown in a bag since

    OwnedPet() = default;
    explicit OwnedPet(std::string_view ID) : UUID(Guid::create().text()), ID(ID) {}
    virtual ~OwnedPet() = default;
    void SetLock(bool isLocked) { IsLocked = isLocked, IsDirty = true; }
    virtual void Craft() { LvCraft++, IsDirty = true; }
};

class PetKeeper : public EggRecord {
public:
    virtual ~PetKeeper() = default;
    virtual PetCatalogue& Catalogue() const = 0;
    virtual bool HasRoom() const = 0;

    // ---- who there is ----
    virtual OwnedPet* GetSingle(const std::string& uuid) const = 0; // none when it isn't the player's
    bool IsPetValid(const std::string& uuid) const { return GetSingle(uuid); }
    Ref<PetKind> KindOf(const std::string& uuid) const; // none when this version of the game has no such pet
    virtual std::vector<OwnedPet*> GetAll() const = 0;  // as they came
    int CountOf(std::string_view ID) const;             // of one kind
    virtual OwnedPet& CreateSingleData(std::string_view ID) = 0;
    // Who can be used up to make this one bigger: others of its kind and size.
    virtual std::vector<OwnedPet*> GetAllWithSameConfig(const std::string& uuid) const { return Like(uuid, false); }
    std::vector<OwnedPet*> BestFirst() const;  // of equals the older
    std::vector<AssetRef> RarestFirst() const; // one of each kind, as it looks; of equals the newer
    using Rank = std::tuple<double, RarityType, int>;
    virtual Rank RankOf(const OwnedPet& pet) const { return {WorthOf(pet), RarityType::Common, 0}; }
    double WorthOf(const OwnedPet& pet) const { return Catalogue().Worth(pet.ID, pet.LvCraft); }

    // ---- who goes along ----
    int EquippedCount() const { return _team.count(); }
    bool IsEquipped(const std::string& uuid) const { return _team.find(uuid) >= 0; }
    std::string EquippedAt(int place) const { return _team.at(place) ? _team.at(place)->value() : ""; } // maybe nobody
    std::vector<AssetRef> Company() const; // the models of those who go along
    const OwnedPet* BetterAtHome() const;  // the best who would bring more than somebody who goes along; maybe none
    // In place of the weakest, if need be; how big that one is doesn't count.
    virtual PetSeat EquipPet(const std::string& uuid) = 0;
    PetSeat UnequipPet(const std::string& uuid); // the place that is free now
    void EquipBest();
    void UpdateEquippedCount() { _equippedCount.setValue(_team.count()); } // after each change of _team

    // ---- what else the player does ----
    void LockPet(const std::string& uuid) { SetLock(uuid, true); }
    void UnlockPet(const std::string& uuid) { SetLock(uuid, false); }
    virtual bool DeletePet(std::string uuid);           // locked or not
    virtual bool RemoveSingle(const std::string& uuid); // who doesn't go along
    // Makes it bigger with the first others like it, locked or not. False, and nothing has changed, when that can't be.
    bool Craft(const std::string& uuid);

    virtual void TellEquipped(const std::string& uuid, int place) = 0;

protected:
    virtual void TellUnequipped(int place) = 0;
    virtual void TellUpdated(const std::string& uuid) {} // its lock
    virtual void TellDeleted(const std::string& uuid) {}
    virtual void Changed() = 0; // the last step of whatever happens
    virtual void Erase(const std::string& uuid) = 0;

    void BeginWith();                      // gives what the file lacks, and mends what can't be
    void FreeSeats();                      // of who can't go along, and of who has one already
    PetSeat Take(const std::string& uuid); // a place for him
    std::vector<OwnedPet*> Like(const std::string& uuid, bool anyLevel) const;
    int Places() const { return Catalogue().MaxEquipStack(); }
    int UsedUp() const { return std::max(Catalogue().RequireCraftStack() - 1, 1); }

    PetTeam<std::string> _team;    // who goes along
    CValue<int> _equippedCount{0}; // how many, for files

private:
    void SetLock(const std::string& uuid, bool isLocked);
    PetSeat leave(const std::string& uuid);
};

// Files hold these by their ids, as they came; older ones have a bare list.
template<class Pet> struct PetsById : std::list<Pet> {};
template<class Pet> struct Kind<PetsById<Pet>> : Kind<std::list<Pet>> {
    static bool read(PetsById<Pet>& f, const Value& v, Reading& r) {
        if (!v.isMap()) return Kind<std::list<Pet>>::read(f, v, r);
        f.clear();
        for (auto& [uuid, pet] : v.entries())
            if (Pet& own = f.emplace_back(); Kind<Pet>::read(own, pet, r))
                own.UUID = uuid;
            else
                f.pop_back();
        return true;
    }
    static Value write(const PetsById<Pet>& f) {
        Value pets = Value::map();
        for (const Pet& pet : f) pets.entries().emplace_back(pet.UUID, Kind<Pet>::write(pet));
        return pets;
    }
};

template<class Pet, class Keeper = PetKeeper, class Pets = std::list<Pet>> class PetKeeperOf : public Keeper {
public:
    Pet* GetSingle(const std::string& uuid) const override {
        auto pet = std::ranges::find(_pets, uuid, &Pet::UUID);
        return pet == _pets.end() ? nullptr : &*pet;
    }
    std::vector<OwnedPet*> GetAll() const override {
        std::vector<OwnedPet*> all;
        for (Pet& pet : _pets) all.push_back(&pet);
        return all;
    }
    Pet& CreateSingleData(std::string_view ID) override { return _pets.emplace_back(ID); }

protected:
    void Erase(const std::string& uuid) override {
        std::erase_if(_pets, [&](const Pet& pet) { return pet.UUID == uuid; });
    }
    mutable Pets _pets;
};
