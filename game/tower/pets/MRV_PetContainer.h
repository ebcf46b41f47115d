// The pets of a climber: the player's are those that he chose, others have some of this tower. They stand side by side
// behind him, and circle round him while he climbs.
#pragma once
#include "game/core/audio/AudioConfig.h"
#include "game/market/pets/CirclingPet.h"
#include "game/market/pets/PetCompany.h"
#include "game/tower/pets/DataPet.h"

class TessarCharacter;

class MRV_PetContainer : public PetCompany {
    COMPONENT(MRV_PetContainer, PetCompany)
public:
    Ref<::TessarCharacter> TessarCharacter() const; // whose pets they are

private:
    PetKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
    bool IsPlayer() const override;
    void onCreate() override;
    void onFirstFrame() override;

    Ref<AudioConfig> _sfxPet; // when one of the player's comes
};

class MRV_Pet : public CirclingPet {
    COMPONENT(MRV_Pet, CirclingPet)
    bool IsHigh(const SceneObject& place) const override;
    bool IsBeside(const SceneObject& place) const override;
    bool IsSeen() const override { return Owner()->IsPlayer() || !Circles(); } // the ladder is crowded without others'

    float _orbitStartHeight = 10; // displayed metres
};
