// The towers to climb.
#pragma once
#include "game/market/worlds/WorldConfig.h"
#include "game/market/worlds/WorldFactory.h"
#include "game/tower/worlds/DataWorld.h"

class MRV_World_Config : public WorldConfig {
    ASSET(MRV_World_Config, WorldConfig)
private:
    WorldProgress& Progress() const override { return Game::DataWorld::instance(); }
    void Prepare() const override;
    void TellBest() const override;

    double climbMultiplier = 1; // of everybody's speed on ladders, unless another one comes from afar
};

// A better tower than any before was unlocked.
struct Event_MRV_World_Best {};

class Factory_MRV_World : public WorldFactory<Factory_MRV_World, MRV_World_Config, Game::DataWorld> {
    ASSET(Factory_MRV_World, Asset)
private:
    friend WorldFactory;
    std::vector<Ref<MRV_World_Config>> _configs;
    Ref<Template> _selectionPopup, _selectionHome;
};
