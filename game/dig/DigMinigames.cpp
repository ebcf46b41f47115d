#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/minigames/Minigame.h"

// Digging and bombing, which are played on the same ground.
namespace {

template<class Worlds> struct InWorlds : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { Worlds::Switch(); }
    void ChooseWorld() const override { Worlds::CreateHomeSelection(); }
};
struct Digging : InWorlds<Factory_DigMode_World> {
    using InWorlds::InWorlds;
    bool ChoosesFirst() const override { return true; }
};

// An entry for rockets in the table leads to the ground for digging, as long as there is no sky.
struct Rockets : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { Factory_DigMode_World::Switch(); }
};

const Digging digging(MinigameType::Cavrosk);
const InWorlds<BombMode::Factory_BombMode_World> bombing(MinigameType::Dremlock);
const Rockets rockets(MinigameType::Olvestra);

} // namespace
