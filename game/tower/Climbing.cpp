#include "game/market/pets/YardCompany.h"
#include "game/tower/outfit/TowerSkins.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/worlds/MRV_World_Config.h"

namespace {

struct Climbing : WorldMinigame<Factory_MRV_World> {
    using WorldMinigame::WorldMinigame;
    // As soon as there is a choice.
    bool ChoosesFirst() const override { return Game::DataWorld::BestWorld().value() > 1; }
    Company Comes() const override {
        return companyOf(Factory_MRV_CharacterSkin::GetCurrent(), Game::Pet::DataPet::instance());
    }
};
const Climbing climbing("Tower", MinigameType::Dremlock);

} // namespace
