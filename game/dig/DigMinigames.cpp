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

const Digging digging(MinigameType::Cavrosk);
const InWorlds<BombMode::Factory_BombMode_World> bombing(MinigameType::Dremlock);
// An entry for rockets in the table leads to the ground for digging, as long as there is no sky.
const InWorlds<Factory_DigMode_World> rockets(MinigameType::Olvestra);

} // namespace
