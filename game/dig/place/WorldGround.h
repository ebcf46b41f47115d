// Lays out the ground as the layers of its world say, and everything that goes with its depth: the bottom, what lies
// buried above it, the floor under all of it, and how the player sees and feels how deep he is. Who digs comes into a
// hall before the last stroke.
#pragma once
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/worlds/DigMode_World_Config.h"

class UndergroundItemSpawner;
class DigMode_GroundBottom_Trigger;

class WorldGround : public Component {
    COMPONENT(WorldGround, Component)
public:
    Ref<DigMode_World_Config> World() const { return _world; }

private:
    void onCreate() override;
    void onFirstFrame() override { ShowLight(); }
    void ShowLight(); // he comes up at another time of the day
    static void LayHall(TerrainGround& ground, float floor);

    Ref<DigMode_World_Config> _world;
    Ref<TerrainRuntime> _field;
    Ref<DigMode_GroundBottom_Trigger> _bottom;
    Ref<SceneObject> _player, _floor;
    Ref<SceneObject> _hall;                 // none where only bombs open the ground
    Ref<UndergroundItemSpawner> _treasures; // the same
};
