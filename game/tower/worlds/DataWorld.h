// How far the player has come with the towers.
#pragma once
#include "game/market/worlds/WorldBlock.h"

using MRV_World_Data = World_Data;

namespace Game {
class DataWorld : public WorldBlock<DataWorld> {
    RECORD_OF(DataWorld, WorldProgress)
};
} // namespace Game
