/*
 * Connects the pet kinds of digging and bombing to the collection and the world in play, and
 * decides what a level is worth and what happens when a pet is received.
 */
#include "game/dig/pets/PetConfig.h"

#include "game/dig/pets/PetData.h"
#include "game/dig/worlds/DigWorldBlock.h"
#include "game/market/eggs/HatchStage.h"

namespace DiggerMode::Pet {

DESCRIBE(PetConfig) { FIELDS(EggType, CraftBonusMultiplier) }
DESCRIBE(PetFactory) {}

PetKeeper& PetFactory::Pets() const { return PetData::Current(); }
int PetFactory::CurrentWorld() const { return DataDigMode_World::WorldIndex().value(); }

double PetConfig::Worth(int level, const Pet_Craft_Info&) const {
    // Levels add up and don't compound: a factor of 2 with a multiplier of 0.1 gives 2 * 1.3 = 2.6
    // at level 3.
    return CoinFactorConverted() * (1 + CraftBonusMultiplier * float(level));
}

bool PetConfig::Receive() {
    PetInstanceData* pet = PetData::AddNewPet(ID);
    if (pet) PetData::TryAutoEquipNewPet(pet->UUID);
    // A full team doesn't matter here; false means that the collection had no room.
    return pet;
}
void PetConfig::Reveal() { HatchStage::ShowReceivePet(this, "You received: {0}!"); }

} // namespace DiggerMode::Pet
