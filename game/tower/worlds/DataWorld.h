// How far the player has come with the towers.
#pragma once
#include "game/market/worlds/WorldBlock.h"

using MRV_World_Data = World_Data;

namespace Game {
class DataWorld : public WorldBlock<DataWorld> {
    RECORD_OF(DataWorld, WorldProgress)
    // Given, and not called by the game yet
    static CValue<bool>& FirstTimeReachTopOfWorld(int worldID) { // whether he has been on its roof
        return instance()._firstTimeReachTopOfTower.try_emplace(worldID, false).first->second;
    }
    static CValue<int>& ReachTopOfTowerCount(int worldID) { // and how often
        return instance()._reachTopOfTowerCount.try_emplace(worldID, 0).first->second;
    }

private:
    std::map<int, CValue<bool>> _firstTimeReachTopOfTower;
    std::map<int, CValue<int>> _reachTopOfTowerCount;
};
} // namespace Game
