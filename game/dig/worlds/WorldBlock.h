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

class WorldProgress {
    RECORD(WorldProgress)
protected:
    std::map<int, DigMode_World_Data> _data; // by the number of the world, from 1 on; a new one is locked
    Saved<CValue<int>> _bestWorld, _worldIndex;
};

template<class Block> class WorldBlock : public CDataBlock<Block>, public WorldProgress {
public:
    static CValue<int>& WorldIndex() { return *block()._worldIndex; } // the world that is played
    static CValue<int>& BestWorld() { return *block()._bestWorld; }   // the highest unlocked one
    static DigMode_World_Data& Get(int ID) { return block()._data[ID]; }

protected:
    void Init() override {
        CDataBlock<Block>::Init();
        _bestWorld.init(1);
        _bestWorld->setSilently(std::max(_bestWorld->value(), 1));
        _worldIndex.init(1);
    }

private:
    static WorldBlock& block() { return CDataBlock<Block>::instance(); }
};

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
