/*
 * Fits the shared egg hatching to the towers. Room for a pet is asked of the inventory, the fast
 * switch of a saved data block and the pets of the tower's factory. The steps of a hatch are then
 * told over static buses, so listeners need no link to the hatchery.
 */
#include "game/tower/eggs/MRV_Gacha_Static.h"

#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/Factory_MRV_Pet.h"
#include "game/tower/worlds/DataWorld.h"

DESCRIBE(Egg_Gacha_Machine_Config) {}
DESCRIBE(Factory_MRV_Gacha) {}

MRV_Gacha_Static& MRV_Gacha_Static::Instance() {
    static MRV_Gacha_Static& only = *new MRV_Gacha_Static;
    return only;
}
bool MRV_Gacha_Static::HasRoom() const { return Game::DataInventory::instance().IsPetSlotAvailable(); }
CValue<bool>& MRV_Gacha_Static::IsFastMode() { return Game::DataGacha::IsFastMode(); }
PetCatalogue& MRV_Gacha_Static::Catalogue() const { return Factory_MRV_Pet::instance(); }

static Ref<Egg_Gacha_Machine_Config> machineOf(const Hatchery& eggs) {
    return dynamic_cast<Egg_Gacha_Machine_Config*>(eggs.MachineConfig.get());
}
void MRV_Gacha_Static::TellStart() { StaticBus<Event_Gacha_Start>::Post({machineOf(*this)}); }
void MRV_Gacha_Static::TellShown(const Ref<PetKind>& pet) {
    EggPetHatchery::TellShown(pet);
    // The event carries null while a hatch is in progress, and the pet only when it is shown
    // outside of one, so listeners must check it.
    StaticBus<Event_Gacha_Hatched>::Post({IsInProgress.value() ? nullptr : refCast<MRV_Pet_Config>(pet)});
}

namespace Game {
DESCRIBE(DataGacha) { FIELDS(_isFastMode) }

void DataGacha::Init() {
    CDataBlock::Init();
    _isFastMode.init(false);
}
} // namespace Game
