// The pets round a digger: the player's are those that he chose, and leave a trail; others have one or two of any kind.
#pragma once
#include "game/core/audio/AudioConfig.h"
#include "game/market/pets/PetPlaces.h"

namespace DiggerMode::Pet {

class DigMode_PetContainer : public PetPlaces {
    COMPONENT(DigMode_PetContainer, PetPlaces)
    void onFirstFrame() override; // the scene has told by then whose pets are meant
    void ShowOwnPet(int place, bool greets);

    Ref<AudioConfig> _sfxPet, _sfxBigPet; // of the player's, when they come or have grown
};

} // namespace DiggerMode::Pet
