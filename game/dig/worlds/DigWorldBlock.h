// How far the player has come in digging and in bombing.
#pragma once
#include "game/market/worlds/WorldBlock.h"

using DigMode_World_Data = World_Data;
using Bomb_World_Data = World_Data;

// Whether he has been at the bottom of a world, and how often, for whoever keeps count.
class BottomProgress : public WorldProgress {
    RECORD_OF(BottomProgress, WorldProgress)
protected:
    std::map<int, CValue<bool>> _firstTimeReachBottom;
    std::map<int, CValue<int>> _reachBottomCount;
};

template<class Block> class BottomBlock : public WorldBlock<Block, BottomProgress> {
public:
    // Given, and not called by the game yet
    static CValue<bool>& FirstTimeReachBottomOfWorld(int worldID) {
        return Block::instance()._firstTimeReachBottom.try_emplace(worldID, false).first->second;
    }
    static CValue<int>& ReachBottomCount(int worldID) {
        return Block::instance()._reachBottomCount.try_emplace(worldID, 0).first->second;
    }
};

namespace DiggerMode {
// Its world is also the ground that bombs fall on.
class DataDigMode_World : public BottomBlock<DataDigMode_World> {
    RECORD_OF(DataDigMode_World, BottomProgress)
};
} // namespace DiggerMode

namespace BombMode {
class DataBomb_World : public BottomBlock<DataBomb_World> {
    RECORD_OF(DataBomb_World, BottomProgress)
};
} // namespace BombMode
