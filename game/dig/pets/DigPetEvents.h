// What is told about pets, over the StaticBus.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/dig/pets/PetCollection.h"
#include "game/dig/pets/PetConfig.h"

namespace DiggerMode::Pet {

struct EventPetDataChanged {}; // anything about the player's pets
struct EventPetEquipped {
    std::string UUID;
    int SlotIndex = -1;
};
struct EventPetUnequipped {
    int SlotIndex = -1;
};
struct EventPetCrafted {
    PetInstanceData* PetData = nullptr;
};
struct EventPetSelected { // in the bag; none when it is empty
    PetInstanceData* PetData = nullptr;
};
struct EventShowPet { // the player has received it, and is to see it
    Ref<PetKind> Config;
    float Delay = 0; // seconds: until then he sees it where he has found it
};

struct EventPetGachaResult { // it has hatched, or was won, and is seen now
    Ref<PetKind> ResultPetConfig;
    PetInstanceData* NewPetInstance = nullptr;
};
struct EventGachaComplete { // nobody after a refusal, or when the player closed the card
    Ref<PetKind> Result;
};

} // namespace DiggerMode::Pet
