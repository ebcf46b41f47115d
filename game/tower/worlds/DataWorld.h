// How far the player has come with the towers.
#pragma once
#include "game/market/worlds/WorldBlock.h"

namespace Game {
class DataWorld : public WorldBlock<DataWorld> {
    RECORD_OF(DataWorld, WorldProgress)
};
} // namespace Game
