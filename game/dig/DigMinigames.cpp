#include "game/dig/worlds/DigMode_World_Config.h"

namespace {

struct Digging : WorldMinigame<Factory_DigMode_World> {
    using WorldMinigame::WorldMinigame;
    bool ChoosesFirst() const override { return true; }
};

// An entry for rockets in the table leads to the ground for digging, as long as there is no sky.
struct Rockets : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { Factory_DigMode_World::Switch(); }
};

const Digging digging(MinigameType::Cavrosk);
const Rockets rockets(MinigameType::Olvestra);

} // namespace
