// The pets that go along with somebody, where they lie in a bag: side by side behind him. The player's are those that
// he chose, others have some of their world.
//
//   class ZTL_PetContainer : public PetCompany {
//       COMPONENT(ZTL_PetContainer, PetCompany)
//       PetKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
//       void onFirstFrame() override { LoadSaved(); StaticBus<Event_ZTL_Pet_Equipped> ... LoadOwnPet(slot) ... }
//       ...
//   };
#pragma once
#include "game/market/pets/PetKeeper.h"
#include "game/market/pets/PetPlaces.h"

class PetCompany : public PetPlaces {
    COMPONENT(PetCompany, PetPlaces)
public:
    void LoadSaved();
    void LoadPet(Ref<PetKind> config, int index); // of others however big

protected:
    virtual PetKeeper& Pets() const = 0;
    void onCreate() override; // classes that override it call it first
    void LoadOwnPet(int index) { LoadPet(Pets().Catalogue().GetByUUID(Pets().EquippedAt(index)), index); }

    float _petScale = 1; // of all of them, and of the room they take

private:
    int MaxPets() const override { return Pets().Catalogue().MaxEquipStack(); }
    std::vector<vec3> Formation(int count) const override;
};
