// The rules of the rocket minigame that hold in all spaces.
#pragma once
#include "game/core/components/AssetSingleton.h"
#include "game/rocket/spaces/ZTL_RocketConfig.h"

class Factory_ZTL_Config : public AssetSingleton<Factory_ZTL_Config> {
    ASSET(Factory_ZTL_Config, Asset)
public:
    static float RocketMultiplier() { return all()._rocketMultiplier; } // height that one rocket is good for
    static float MinFlyHeight() { return all()._minFlyHeight; }         // metres that any flight rises
    static float RocketStackDuration() { return all()._rocketStackDuration; }
    static Ref<ZTL_RocketConfig> GetRocket(int kind); // from 1 on; the nearest one there is
    // Where it is played.
    static const std::string& SceneName() { return all()._sceneName; }

private:
    static Factory_ZTL_Config& all() { return Asset::only<Factory_ZTL_Config>(); }

    float _rocketMultiplier = 1.525f;
    float _minFlyHeight = 5;
    float _rocketStackDuration = 2; // seconds in which rockets add up to one number over the player's head
    std::vector<Ref<ZTL_RocketConfig>> _rockets;
    std::string _sceneName;
};
