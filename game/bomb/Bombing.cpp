#include "game/dig/worlds/WorldMinigame.h"

static const WorldMinigame<BombMode::Factory_BombMode_World> bombing(MinigameType::Dremlock);
