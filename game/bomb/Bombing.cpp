#include "game/dig/worlds/DigMode_World_Config.h"

static const WorldMinigame<BombMode::Factory_BombMode_World> bombing(MinigameType::Dremlock);
