// How far the player has come in the worlds of a minigame. Digging and bombing each have a block of their own.
#pragma once
#include <map>

#include "game/core/data/CDataBlock.h"

struct DigMode_World_Data {
    RECORD(DigMode_World_Data)
    bool IsUnlocked() const { return _isUnlocked; }
    void Unlock() { _isUnlocked = true; }

private:
    bool _isUnlocked = false;
};
using Bomb_World_Data = DigMode_World_Data;

// By the number of the world, from 1 on; what was never asked for begins locked, false and 0.
struct WorldProgress {
    RECORD(WorldProgress)
    std::map<int, DigMode_World_Data> data;
    Saved<CValue<int>> bestWorld, worldIndex;
    std::map<int, CValue<bool>> firstTimeReachBottom;
    std::map<int, CValue<int>> reachBottomCount;
};

template<class Block> class WorldBlock : public CDataBlock<Block> {
public:
    static CValue<int>& WorldIndex() { return *progress().worldIndex; } // the world that is played
    static CValue<int>& BestWorld() { return *progress().bestWorld; }   // the highest unlocked one
    static DigMode_World_Data& Get(int ID) { return progress().data[ID]; }
    static CValue<bool>& FirstTimeReachBottomOfWorld(int worldID) {
        return progress().firstTimeReachBottom.try_emplace(worldID, false).first->second;
    }
    static CValue<int>& ReachBottomCount(int worldID) {
        return progress().reachBottomCount.try_emplace(worldID, 0).first->second;
    }

protected:
    void Init() override {
        CDataBlock<Block>::Init();
        WorldProgress& worlds = static_cast<Block*>(this)->_worlds;
        worlds.bestWorld.init(1);
        worlds.bestWorld->setSilently(std::max(worlds.bestWorld->value(), 1));
        worlds.worldIndex.init(1);
    }

private:
    static WorldProgress& progress() { return CDataBlock<Block>::instance()._worlds; }
};

namespace DiggerMode {
// Its world is also the ground that bombs fall on.
class DataDigMode_World : public WorldBlock<DataDigMode_World> {
    RECORD(DataDigMode_World)
private:
    friend WorldBlock;
    WorldProgress _worlds;
};
} // namespace DiggerMode

namespace BombMode {
class DataBomb_World : public WorldBlock<DataBomb_World> {
    RECORD(DataBomb_World)
private:
    friend WorldBlock;
    WorldProgress _worlds;
};
} // namespace BombMode
