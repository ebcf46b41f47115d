#include "game/dig/worlds/DigMode_World_Config.h"

namespace {

struct Digging : WorldMinigame<Factory_DigMode_World> {
    using WorldMinigame::WorldMinigame;
    bool ChoosesFirst() const override { return true; }
};

const Digging digging(MinigameType::Cavrosk);

} // namespace
