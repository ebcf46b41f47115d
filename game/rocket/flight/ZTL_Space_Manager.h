// Brings the ground of every space at the start of a visit. Only the one in which the player starts is there then:
// flights need nothing of the others.
#pragma once
#include "game/core/components/SingletonComponent.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

class SceneLook;
class ZTL_Character;
class ZTL_Space;

class ZTL_Space_Manager : public SingletonComponent<ZTL_Space_Manager> {
    COMPONENT(ZTL_Space_Manager, SingletonComponent<ZTL_Space_Manager>)
public:
    // The player's way to another space, behind the curtain. Nobody needs to wait for it.
    static void WarpToSpace(Ref<ZTL_SpaceConfig> space, std::function<void()> onComplete = {});
    static Task<> WarpToSpaceAsync(Ref<ZTL_Space> targetSpace, Ref<ZTL_Character> character);
    static void UpdateSpaceTransforms(Ref<ZTL_Space> currentSpace); // from now on this one is there

private:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;
    Task<> HandleSpawnSpace();
    Task<> Warp(Ref<ZTL_Space> target, Ref<ZTL_Character> character, std::function<void()> onComplete);
    void ShowSky(size_t hour, float seconds = 0);

    Ref<SceneLook> _sky;
    size_t _hour = 0; // counts the flights: time passes while he is in the air
};
