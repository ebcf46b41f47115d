// The pets that go along with somebody, where they lie in a bag: side by side behind him. The player's are those that
// he chose, others have some of their world.
//
//   class ZTL_PetContainer : public PetCompany {
//       COMPONENT(ZTL_PetContainer, PetCompany)
//       PetKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
//       void onFirstFrame() override { ... ShowOwnPets(); ... StaticBus<Event_ZTL_Pet_Equipped> ... ShowOwnPet(place)
//       ... }
//   };
#pragma once
#include "game/market/pets/PetKeeper.h"
#include "game/market/pets/PetPlaces.h"

class PetCompany : public PetPlaces {
    COMPONENT(PetCompany, PetPlaces)
protected:
    virtual PetKeeper& Pets() const = 0;
    void ShowOwnPets();
    void ShowOwnPet(int place);
    void ShowStrangers(int world);
    void ShowStranger(int place, const Ref<PetKind>& kind); // however big

private:
    std::vector<vec3> Formation(int count) const override;

    float _petScale = 1; // of all of them
};
