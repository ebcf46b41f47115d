// The rules of the rocket minigame that hold in all spaces.
#pragma once
#include "engine/task/Task.h"
#include "engine/ui/Sprite.h"
#include "game/core/components/AssetSingleton.h"
#include "game/rocket/spaces/ZTL_RocketConfig.h"

class ZTL_GUI_PopupConfirm_DoubleCoin;

class Factory_ZTL_Config : public AssetSingleton<Factory_ZTL_Config> {
    ASSET(Factory_ZTL_Config, Asset)
public:
    static float RocketMultiplier() { return all()._rocketMultiplier; } // height that one rocket is good for
    static float WorldScale() { return all()._worldScale; }             // metres of the world in one of the spaces
    static float MinFlyHeight() { return all()._minFlyHeight * WorldScale(); } // that any flight rises
    static float RocketStackDuration() { return all()._rocketStackDuration; }
    static const std::vector<Ref<ZTL_RocketConfig>>& Rockets() { return all()._rockets; }
    static Ref<ZTL_RocketConfig> GetRocket(int type); // from 1 on; the nearest one there is
    static Sprite ThumbnailRocket() { return all()._thumbnailRocket; }
    static Ref<Template> TextWorld() { return all()._txtWorld; }

    // Whether the player may be asked now if he wants the coins of his landing twice. Not newcomers, nor all the time:
    // whoever gets a yes has to ask.
    static bool IsDoubleCoinAvailable();
    static Ref<ZTL_GUI_PopupConfirm_DoubleCoin> CreateDoubleCoin(); // stands beside that window

    // Where it is played, and the way there.
    static const std::string& SceneName() { return all()._sceneName; }
    static void Switch() { _Switch().forget(); }

private:
    static Task<> _Switch();
    static Factory_ZTL_Config& all() { return Asset::only<Factory_ZTL_Config>(); }

    float _rocketMultiplier = 1.525f;
    float _worldScale = 0.01f;
    float _minFlyHeight = 5;
    float _rocketStackDuration = 2; // seconds in which rockets add up to one number beside the player
    std::vector<Ref<ZTL_RocketConfig>> _rockets;
    Sprite _thumbnailRocket;
    Ref<Template> _txtWorld;        // carries a ZTL_Text_World
    Ref<Template> _popupDoubleCoin; // carries a ZTL_GUI_PopupConfirm_DoubleCoin
    std::string _sceneName;
    static inline float _lastTimeShowDoubleCoin = -INFINITY; // seconds of the game, over all visits
};
