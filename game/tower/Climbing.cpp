/*
 * Sets up the climbing minigame as one static object. Its figure, its pets and whether it offers a
 * choice of world are looked up at each call, not stored here.
 */
#include "game/tower/outfit/TowerSkins.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/worlds/MRV_World_Config.h"

namespace {

struct Climbing : WorldMinigame<Factory_MRV_World> {
    using WorldMinigame::WorldMinigame;
    // As soon as there is a choice.
    bool ChoosesFirst() const override { return Game::DataWorld::BestWorld().value() > 1; }
    AssetRef Figure() const override { return lookOf(Factory_MRV_CharacterSkin::GetCurrent()); }
    std::vector<AssetRef> Pets() const override { return Game::Pet::DataPet::instance().RarestFirst(); }
};
const Climbing climbing("Tower", MinigameType::Dremlock);

} // namespace
