// Brings the space in which the player starts: only its ground is there, as flights need nothing of the others.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/core/components/SingletonComponent.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

class SceneLook;

struct Event_ZTL_Space_Construct_Completed {}; // once in a visit: the first one is there
struct Event_ZTL_Space_Switch_Completed {};    // whenever the player has come to one

class ZTL_Space_Manager : public SingletonComponent<ZTL_Space_Manager> {
    COMPONENT(ZTL_Space_Manager, SingletonComponent<ZTL_Space_Manager>)
public:
    // Behind the curtain. Nobody needs to wait for it.
    static void WarpToSpace(Ref<ZTL_SpaceConfig> space, std::function<void()> onComplete = {});

private:
    bool keepAcrossScenes() const override { return false; }
    void onFirstFrame() override;
    void onDestroy() override;
    Task<> Begin();
    Task<> Warp(Ref<ZTL_SpaceConfig> space, std::function<void()> onComplete);
    Task<> Bring(Ref<ZTL_SpaceConfig> space);
    void ShowSky() const;

    Ref<SceneLook> _sky;
    AssetLoad _ground;
};
