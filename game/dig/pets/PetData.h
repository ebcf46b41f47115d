// The pets of the minigame that is played now, for all that digging and bombing share.
#pragma once
#include "game/dig/pets/DigPetEvents.h"
#include "game/dig/pets/PetCollection.h"

namespace DiggerMode::Pet {

// A front without state of its own: each call looks up the collection of the minigame in play and
// passes the work on. A pointer or reference taken from it belongs to that collection, so don't
// keep one across a change of minigame.
class PetData {
public:
    static constexpr int MAX_PET_SLOTS = PetCollection::MAX_PET_SLOTS;
    static PetCollection& Current(); // those of digging, and an error is logged, for a minigame without pets

    static CValue<bool>& ProtectedSummon() { return Current().ProtectedSummon(); }
    static CValue<int>& SummonedCommonStreak() { return Current().SummonedCommonStreak(); }
    static std::list<PetInstanceData>& GetAllPets() { return Current().GetAllPets(); }
    static std::vector<PetInstanceData*> GetEquippedPets() { return Current().GetEquippedPets(); }
    // Goes through Known, so a minigame without pets counts 0 and not the team of digging, which
    // Current would fall back on.
    static int EquippedCount() {
        const PetCollection* pets = Known();
        return pets ? pets->EquippedCount() : 0;
    }
    static bool HasRoom() { return Current().HasRoom(); }
    static PetInstanceData* GetSingle(const std::string& uuid) { return Current().GetSingle(uuid); }
    // What counts as equal depends on the minigame: digging cuts the list to the number that a
    // craft uses up, bombing takes pets of any level and doesn't cut it.
    static std::vector<OwnedPet*> GetAllWithSameConfig(const std::string& uuid) {
        return Current().GetAllWithSameConfig(uuid);
    }
    static CValue<std::string>* GetEquipped(int index) { return Current().GetEquipped(index); }
    static bool IsUnlocked(std::string_view ID) { return Current().IsUnlocked(ID); }
    static bool IsEquipped(const std::string& uuid) { return Current().IsEquipped(uuid); }
    static PetInstanceData* AddNewPet(std::string_view ID) { return Current().AddNewPet(ID); }
    static void RemovePet(const std::string& uuid) { Current().RemovePet(uuid); }
    static PetSeat EquipPet(const std::string& uuid) { return Current().EquipPet(uuid); }
    static bool TryAutoEquipNewPet(const std::string& uuid) { return Current().TryAutoEquipNewPet(uuid); }
    static PetSeat UnequipPet(const std::string& uuid) { return Current().UnequipPet(uuid); }
    static void EquipBestPets() {
        // Does nothing for a minigame without pets; through Current it would rearrange the team of
        // digging.
        if (PetCollection* pets = Known()) pets->EquipBestPets();
    }
    static void LockPet(const std::string& uuid) { Current().LockPet(uuid); }
    static void UnlockPet(const std::string& uuid) { Current().UnlockPet(uuid); }
    static void Save();

private:
    // Logs an error when it returns null, so even a mere count leaves a message there.
    static PetCollection* Known(); // none for a minigame without pets
};

} // namespace DiggerMode::Pet

namespace GameModule {
using DiggerMode::Pet::PetData;
}
