#include "game/tower/pets/Factory_MRV_Pet.h"

#include "game/market/eggs/HatchStage.h"
#include "game/tower/pets/DataPet.h"

DESCRIBE(MRV_Pet_Config) {
    d.field<int>("Map", &Self::World);
    d.field<std::string>("Name", &Self::Name);
    d.field<std::string>("CoinFactor", &Self::Factor);
}
DESCRIBE(Factory_MRV_Pet) {}

bool MRV_Pet_Config::Receive() {
    if (!Game::Pet::DataPet::instance().Add(*this)) return false;
    Game::DataInventory::NotifyNewPet().setValue(true);
    return true;
}
void MRV_Pet_Config::Reveal() {
    if (Ref<HatchStage> stage = World::find<HatchStage>()) stage->ShowReceivePet(this);
}
