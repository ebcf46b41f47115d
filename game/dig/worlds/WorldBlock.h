// How far the player has come in digging and in bombing.
#pragma once
#include "game/market/worlds/WorldBlock.h"

namespace DiggerMode {
// Its world is also the ground that bombs fall on.
class DataDigMode_World : public WorldBlock<DataDigMode_World> {
    RECORD_OF(DataDigMode_World, WorldProgress)
};
} // namespace DiggerMode

namespace BombMode {
class DataBomb_World : public WorldBlock<DataBomb_World> {
    RECORD_OF(DataBomb_World, WorldProgress)
};
} // namespace BombMode
