// The pets that a player owns in one minigame, and who of them goes along. Digging and bombing each keep their own; who
// means those of the minigame that is played now asks PetData.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/pets/PetTeam.h"

namespace DiggerMode::Pet {

class PetConfig;

struct PetInstanceData {
    RECORD(PetInstanceData)
    PetInstanceData() = default;
    explicit PetInstanceData(std::string_view ID);

    std::string UUID; // its own
    std::string ID;   // of its kind
    int LvCraft = 0;
    bool IsLocked = false; // against being deleted

    Ref<PetConfig> Config() const; // none when this version of the game has no such pet
    double Worth() const;          // 0 then
    void SetLock(bool isLocked);
    void Craft();

private:
    bool _isDirty = false; // locked or crafted before
};

// Every change is saved and told at once, with the events of PetEvents.h.
class PetCollection {
    RECORD(PetCollection)
    static constexpr int MAX_PET_SLOTS = 100;
    virtual ~PetCollection() = default;

    // Beginner's luck at the egg machine.
    CValue<bool>& ProtectedSummon() { return *_protectedSummon; }
    CValue<int>& SummonedCommonStreak() { return *_summonedCommonStreak; }

    std::list<PetInstanceData>& GetAllPets() { return _pets; } // as they came
    std::vector<PetInstanceData*> GetEquippedPets();           // those that the player owns
    PetInstanceData* GetSingle(std::string_view uuid);         // none when it isn't the player's
    // Who can be used up to make this one bigger.
    std::vector<PetInstanceData*> GetAllWithSameConfig(std::string_view uuid);
    CValue<std::string>* GetEquipped(int index) { return _equipPets.at(index); } // the uuid at a place; may be empty
    int EquippedCount() const { return _equipPets.count(); }
    bool IsUnlocked(std::string_view ID) const; // there is one of this kind
    bool IsEquipped(const std::string& uuid) const { return _equipPets.find(uuid) >= 0; }

    PetInstanceData* AddNewPet(std::string_view ID); // none when there is no room
    void RemovePets(std::vector<std::string> uuids); // locked ones too
    bool EquipPet(const std::string& uuid);          // in place of the weakest, if need be
    bool TryAutoEquipNewPet(const std::string& uuid);
    bool UnequipPet(const std::string& uuid);
    void EquipBestPets();
    void LockPet(std::string_view uuid) { setLock(uuid, true); }
    void UnlockPet(std::string_view uuid) { setLock(uuid, false); }

protected:
    void BeginWith(); // gives what the file lacks, and mends what can't be
    // What a new pet was paid with is saved together with it.
    virtual void save(bool alone) = 0;
    virtual bool CraftsAnyLevel() const { return false; }

private:
    void setLock(std::string_view uuid, bool isLocked);
    void changed(bool alone = true);

    std::list<PetInstanceData> _pets;
    PetTeam<std::string> _equipPets;
    Saved<CValue<bool>> _protectedSummon;
    Saved<CValue<int>> _summonedCommonStreak;
};

class DataPet : public CDataBlock<DataPet>, public PetCollection {
    RECORD_OF(DataPet, PetCollection)
protected:
    void Init() override;
    void save(bool alone) override { alone ? SaveAlone() : Save(); }
};

} // namespace DiggerMode::Pet

namespace BombMode::Pet {

// Here a craft takes equal pets of any level.
class DataPet : public CDataBlock<DataPet>, public DiggerMode::Pet::PetCollection {
    RECORD_OF(DataPet, PetCollection)
protected:
    void Init() override;
    void save(bool alone) override { alone ? SaveAlone() : Save(); }
    bool CraftsAnyLevel() const override { return true; }
};

} // namespace BombMode::Pet
