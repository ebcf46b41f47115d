// Runs the scene of a world: makes its minigame the current one and sees to it that the player is in the right world,
// and travels on.
#pragma once
#include "game/dig/worlds/DigMode_World_Selection.h"
#include "game/market/worlds/WorldManager.h"

class DigMode_GameManager : public WorldManager {
    COMPONENT(DigMode_GameManager, WorldManager)
public:
    Ref<SceneObject> Player() const override;

private:
    void onCreate() override;
    void onAfterFrame() override; // a new day may begin while the player digs
    const AssetRef& ViewGameplay() const override;
    std::string WorldName() const override { return DigMode_Static::CurrentWorld()->WorldName; }

    MinigameType _minigameType = MinigameType::Cavrosk; // digging or bombing
};
