#include "game/tower/worlds/MRV_World_Config.h"

namespace {

struct Climbing : WorldMinigame<Factory_MRV_World> {
    using WorldMinigame::WorldMinigame;
    // As soon as there is a choice.
    bool ChoosesFirst() const override { return Game::DataWorld::BestWorld().value() > 1; }
};
const Climbing climbing("Tower", MinigameType::Dremlock);

} // namespace
