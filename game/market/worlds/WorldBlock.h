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
    CValue<int>& Current() { return *_worldIndex; } // the world that is played
    CValue<int>& Best() { return *_bestWorld; }     // the highest unlocked one
    World_Data& World(int ID) { return _data[ID]; }

protected:
    std::map<int, World_Data> _data; // by the number of the world, from 1 on; a new one is locked
    Saved<CValue<int>> _bestWorld, _worldIndex;
};

template<class Block, class Progress = WorldProgress> class WorldBlock : public CDataBlock<Block>, public Progress {
public:
    static CValue<int>& WorldIndex() { return CDataBlock<Block>::instance().Current(); }
    static CValue<int>& BestWorld() { return CDataBlock<Block>::instance().Best(); }
    static World_Data& Get(int ID) { return CDataBlock<Block>::instance().World(ID); }

protected:
    void Init() override {
        CDataBlock<Block>::Init();
        this->_bestWorld.init(1);
        this->_bestWorld->setSilently(std::max(this->_bestWorld->value(), 1));
        this->_worldIndex.init(1);
    }
};
