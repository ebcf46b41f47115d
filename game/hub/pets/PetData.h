// The pets of the minigame that is played now, for screens that digging and bombing share. Each minigame keeps its own.
#pragma once
#include <list>

#include "engine/base/CValue.h"
#include "game/hub/shared/GameEnums.h"

struct PetInstanceData;

namespace GameModule {

// What a minigame's block of pets offers, as static operations of these names. Minigame::Pets() tells it:
//   static const PetBlock pets = PetBlock::of<DataPet>();
struct PetBlock {
    CValue<bool>& (*ProtectedSummon)();
    CValue<int>& (*SummonedCommonStreak)(); // common pets in a row
    std::list<PetInstanceData>& (*GetAllPets)();
    std::vector<PetInstanceData*> (*GetEquippedPets)();
    int (*EquippedCount)();
    PetInstanceData* (*AddNewPet)(const std::string& id);
    void (*RemovePet)(const std::string& uuid);
    void (*EquipBestPets)();
    PetInstanceData* (*GetSingle)(const std::string& uuid);
    std::vector<PetInstanceData*> (*GetAllWithSameConfig)(const std::string& uuid);
    bool (*IsUnlocked)(const std::string& id);
    bool (*IsEquipped)(const std::string& uuid);
    CValue<std::string>* (*GetEquipped)(int index);
    bool (*EquipPet)(const std::string& uuid, int& index);
    bool (*UnequipPet)(const std::string& uuid, int& index);
    void (*LockPet)(const std::string& uuid);
    void (*UnlockPet)(const std::string& uuid);
    bool (*TryAutoEquipNewPet)(const std::string& uuid);
    void (*Save)();

    template<class B> static PetBlock of() {
        return {B::ProtectedSummon,
                B::SummonedCommonStreak,
                B::GetAllPets,
                B::GetEquippedPets,
                B::EquippedCount,
                B::AddNewPet,
                B::RemovePet,
                B::EquipBestPets,
                B::GetSingle,
                B::GetAllWithSameConfig,
                B::IsUnlocked,
                B::IsEquipped,
                B::GetEquipped,
                B::EquipPet,
                B::UnequipPet,
                B::LockPet,
                B::UnlockPet,
                B::TryAutoEquipNewPet,
                B::Save};
    }
};

class PetData {
public:
    static constexpr int MAX_PET_SLOTS = 100;

    // Pets are pointed to until they are removed; none when there is no such pet or slot.
    static CValue<bool>& ProtectedSummon() { return Current().ProtectedSummon(); }
    static CValue<int>& SummonedCommonStreak() { return Current().SummonedCommonStreak(); }
    static std::list<PetInstanceData>& GetAllPets() { return Current().GetAllPets(); }
    static std::vector<PetInstanceData*> GetEquippedPets() { return Current().GetEquippedPets(); }
    static int EquippedCount() { return HasPets() ? Current().EquippedCount() : (Current(), 0); }
    static PetInstanceData* AddNewPet(const std::string& id) { return Current().AddNewPet(id); }
    static void RemovePet(const std::string& uuid) { Current().RemovePet(uuid); }
    static void EquipBestPets() { HasPets() ? Current().EquipBestPets() : void(Current()); }
    static PetInstanceData* GetSingle(const std::string& uuid) { return Current().GetSingle(uuid); }
    static std::vector<PetInstanceData*> GetAllWithSameConfig(const std::string& uuid) {
        return Current().GetAllWithSameConfig(uuid);
    }
    static bool IsUnlocked(const std::string& id) { return Current().IsUnlocked(id); }
    static bool IsEquipped(const std::string& uuid) { return Current().IsEquipped(uuid); }
    static CValue<std::string>* GetEquipped(int index) { return Current().GetEquipped(index); }
    static bool EquipPet(const std::string& uuid, int& index) { return Current().EquipPet(uuid, index); }
    static bool UnequipPet(const std::string& uuid, int& index) { return Current().UnequipPet(uuid, index); }
    static void LockPet(const std::string& uuid) { Current().LockPet(uuid); }
    static void UnlockPet(const std::string& uuid) { Current().UnlockPet(uuid); }
    static bool TryAutoEquipNewPet(const std::string& uuid) { return Current().TryAutoEquipNewPet(uuid); }
    static void Save() { Current().Save(); }

private:
    static bool HasPets();
    static const PetBlock& Current(); // a minigame without pets gets a logged error, and those of digging
};

} // namespace GameModule
