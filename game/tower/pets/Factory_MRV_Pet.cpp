/*
 * Connects the pet catalogue of the towers to the player's pets, his bag and the present world. A
 * pet that is received goes into DataInventory, and ReceivePet then lets DataPet choose the team
 * again.
 */
#include "game/tower/pets/Factory_MRV_Pet.h"

#include "game/market/eggs/HatchStage.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/worlds/DataWorld.h"

DESCRIBE(MRV_Pet_Config) { d.also("Name", "PetName"); }
DESCRIBE(Factory_MRV_Pet) {
    d.field<float>("_petOffset", &Self::_petOffset);
    d.field<vec3>("_petContainerOffset", &Self::_petContainerOffset);
    d.field<Curve>("_summonedShowCurve", &Self::_summonedShowCurve);
}

PetKeeper& Factory_MRV_Pet::Pets() const { return Game::Pet::DataPet::instance(); }
int Factory_MRV_Pet::CurrentWorld() const { return Game::DataWorld::WorldIndex().value(); }

const PetCatalogue& MRV_Pet_Config::Catalogue() const { return Factory_MRV_Pet::instance(); }
bool MRV_Pet_Config::Receive() { return Game::DataInventory::instance().TryAddNewPet(*this); }
void MRV_Pet_Config::Reveal() { HatchStage::ShowReceivePet(this); }

void MRV_Static::ReceivePet(const Ref<MRV_Pet_Config>& config) {
    config->Receive();
    // Comes after Receive, so that the new pet can be among those chosen.
    Game::Pet::DataPet::instance().EquipTopBestPets();
}
