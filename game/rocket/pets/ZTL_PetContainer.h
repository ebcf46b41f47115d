// The pets of somebody who flies: the player's are those that he chose, others have some of this space. They walk
// beside him, and circle round him while he is high up.
#pragma once
#include "game/market/pets/CirclingPet.h"
#include "game/market/pets/PetCompany.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"

class ZTL_PetContainer : public PetCompany {
    COMPONENT(ZTL_PetContainer, PetCompany)
public:
    ZTL_PetContainer();

    // Given, and not called by the game yet
    void DisposeAll() { HideAllPets(); } // also who is still on his way

private:
    PetKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
    bool IsPlayer() const override;
    std::vector<vec3> Formation(int count) const override;
    void onFirstFrame() override;
    void onFrame() override;
    bool Is(const Ref<ZTL_Character>& owner) const; // none: the player
    void ChooseSide(const SceneObject& eye);

    vec3 _airOffset{0}; // metres from him to their middle until he is back on the field, as the eye sees it
    vec3 _seenAt{0};    // and where it is now
    float _side = 1;    // of him, as the eye sees it: 1 right, -1 left
    float _rested = 0;  // seconds
};

class ZTL_Pet : public CirclingPet {
    COMPONENT(ZTL_Pet, CirclingPet)
public:
    ZTL_Pet();

private:
    bool IsHigh(const SceneObject& place) const override;

    float _orbitStartHeight = 10; // metres
};

// Makes the trail beside it as wide as half its pet.
class ZTL_Vfx_Pet_Trail : public Component {
    COMPONENT(ZTL_Vfx_Pet_Trail, Component)
    void onFirstFrame() override;
};

// Somebody else has got a new pet.
struct Event_ZTL_Pet_Equipped_ByConfig : ZTL_CharacterNews {
    Ref<PetKind> Config;
    int Index = 0; // its place beside him
};
