// How far the player has come in the worlds of a minigame. Each minigame has a block of its own.
//
//   class DataWorld : public WorldBlock<DataWorld> {
//       RECORD_OF(DataWorld, WorldProgress)
//   };
#pragma once
#include <map>

#include "game/core/data/CDataBlock.h"

struct World_Data {
    RECORD(World_Data)
    bool IsUnlocked() const { return _isUnlocked; }
    void Unlock() { _isUnlocked = true; }

private:
    bool _isUnlocked = false;
};

class WorldProgress {
    RECORD(WorldProgress)
protected:
    std::map<int, World_Data> _data; // by the number of the world, from 1 on; a new one is locked
    Saved<CValue<int>> _bestWorld, _worldIndex;
};

template<class Block> class WorldBlock : public CDataBlock<Block>, public WorldProgress {
public:
    static CValue<int>& WorldIndex() { return *block()._worldIndex; } // the world that is played
    static CValue<int>& BestWorld() { return *block()._bestWorld; }   // the highest unlocked one
    static World_Data& Get(int ID) { return block()._data[ID]; }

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
