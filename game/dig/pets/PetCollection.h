// The pets that a player owns in one minigame, and who of them goes along. Digging and bombing each keep their own; who
// means those of the minigame that is played now asks PetData. Every change is told at once, with the events of
// DigPetEvents.h.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/pets/PetKeeper.h"

namespace DiggerMode::Pet {

struct PetInstanceData : OwnedPet {
    RECORD(PetInstanceData)
    using OwnedPet::OwnedPet;
    void Craft() override;
    Ref<PetKind> Config() const; // none when this version of the game has no such pet
    double Worth() const;        // 0 then
    bool IsSmall(const PetKind& kind) const { return ID == kind.ID && LvCraft == 0; } // one of that kind
};

class PetCollection : public PetKeeperOf<PetInstanceData> {
    RECORD(PetCollection)
    static constexpr int MAX_PET_SLOTS = 100;
    PetCatalogue& Catalogue() const override;
    bool HasRoom() const override { return _pets.size() < MAX_PET_SLOTS; }

    std::list<PetInstanceData>& GetAllPets() { return _pets; } // as they came
    std::vector<PetInstanceData*> GetEquippedPets();           // those that the player owns
    CValue<std::string>* GetEquipped(int index) { return _team.at(index); }
    bool IsUnlocked(std::string_view ID) const; // there is one of this kind

    PetSeat EquipPet(const std::string& uuid) override;
    PetInstanceData* AddNewPet(std::string_view ID); // none when there is no room
    bool RemovePet(const std::string& uuid) { return DeletePet(uuid); }
    bool DeletePet(std::string uuid) override; // who hears that its place is free finds it gone
    void EquipBestPets() { EquipBest(); }
    // False when all places are taken.
    virtual bool TryAutoEquipNewPet(const std::string& uuid) { return !_team.isFull(Places()) && EquipPet(uuid); }

protected:
    void BeginWith();

private:
    void TellEquipped(const std::string& uuid, int place) override;
    void TellUnequipped(int place) override;
    void Changed() override;
};

class DataPet : public CDataBlock<DataPet>, public PetCollection {
    RECORD_OF(DataPet, PetCollection)
    std::vector<OwnedPet*> GetAllWithSameConfig(const std::string& uuid) const override; // no more than are used up
protected:
    void Init() override;
};

} // namespace DiggerMode::Pet

namespace BombMode::Pet {

// Here a craft takes equal pets of any level.
class DataPet : public CDataBlock<DataPet>, public DiggerMode::Pet::PetCollection {
    RECORD_OF(DataPet, PetCollection)
    std::vector<OwnedPet*> GetAllWithSameConfig(const std::string& uuid) const override { return Like(uuid, true); }
    bool TryAutoEquipNewPet(const std::string& uuid) override;

protected:
    void Init() override;
};

} // namespace BombMode::Pet
