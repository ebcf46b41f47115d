// Runs the scene of a tower: takes the player to the tower where he was last, and travels on.
#pragma once
#include "game/market/worlds/WorldManager.h"
#include "game/tower/worlds/MRV_World_Selection.h"

class MRV_GameManager : public WorldManager {
    COMPONENT(MRV_GameManager, WorldManager)
    void onCreate() override;
    void StaticBus_Teleport(Event_MRV_Teleport& event);
    void StaticBus_Home_Return();
    void onAfterFrame() override; // a new day may begin while the player climbs
    const AssetRef& ViewGameplay() const override;
    std::string WorldName() const override;
    std::string Welcome() const override { return "new_tower"; }
};
