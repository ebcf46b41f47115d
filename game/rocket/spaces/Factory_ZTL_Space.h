// The column of spaces that rockets fly through, one above the other. Every height has two measures: metres of the
// world, from the floor of the first space on, and the number that players read and are paid for.
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/ui/Sprite.h"
#include "game/core/components/AssetSingleton.h"
#include "game/hub/shared/GameEnums.h"
#include "game/rocket/spaces/ZTL_RocketConfig.h"

class AudioConfig;

struct ZTL_Space_Data;

// A band of a space's sky, up to where the next one begins.
struct ZTL_SpaceLayer {
    RECORD(ZTL_SpaceLayer)
    std::string LayerName; // the first one's is the space's own
    std::string Look;      // of the sky
    Ref<AudioConfig> BGM;  // none: the music goes on

    const std::string& LogicHeightStr() const { return _logicHeight; }
    double LogicHeight() const;

private:
    std::string _logicHeight = "0"; // where it begins, as a compact number
};

class ZTL_SpaceConfig : public Asset {
    ASSET(ZTL_SpaceConfig, Asset)
public:
    int ID() const { return _ID; }
    const std::vector<ZTL_SpaceLayer>& Infos() const { return _infos; } // from bottom to top; never none
    const std::string& SpaceName() const { return _infos.front().LayerName; }
    const AssetRef& AssetReference() const { return _assetReference; } // what stands on its ground
    bool IsCommingSoon() const { return _isCommingSoon; }
    const RocketField& Rockets() const { return _rockets; }
    const RocketField& RocketsVIP() const { return _rocketsVIP; }

    Sprite Thumbnail, IconLayerSpace, IconNextSpace;

    // ---- its heights ----
    float RealWorldHeight() const { return _realWorldHeight; } // metres
    double MinLogicHeight() const { return Heights().front(); }
    double TopLogicHeight() const { return Heights().back(); } // where its last layer begins, and the next space
    double LogicHeightRange() const { return TopLogicHeight() - MinLogicHeight(); }
    double GetLogicHeightFromWorldY(float worldY) const; // metres above its floor
    float GetWorldHeightForLogicHeight(double logicHeight) const;
    int LayerAt(double logicHeight) const;
    // Layers are of one size here, however high each is: 0 at the floor, 1 at the top.
    float Progress(float worldY) const;

    // ---- how far the player has come ----
    ZTL_Space_Data& Data() const; // a free space is unlocked by that
    bool IsUnlocked() const;
    bool IsUnlockable() const; // he has been so high

private:
    const std::vector<double>& Heights() const; // where the layers begin

    int _ID = 1; // its place in the column, from 1 on
    float _realWorldHeight = 10'000;
    std::vector<ZTL_SpaceLayer> _infos;
    AssetRef _assetReference;
    UnlockType _unlockType = UnlockType::Ads;
    bool _isCommingSoon = false;
    RocketField _rockets, _rocketsVIP;
    mutable std::vector<double> heights;
};

// Where a flight goes.
struct RocketTargetResult {
    Ref<ZTL_SpaceConfig> Config;
    int LayerIndex = 0;
    double LogicHeight = 0;
    float RealWorldHeight = 0; // metres above the floor of the first space
};

class Factory_ZTL_Space : public AssetSingleton<Factory_ZTL_Space> {
    ASSET(Factory_ZTL_Space, Asset)
public:
    static const std::vector<Ref<ZTL_SpaceConfig>>& Spaces() { return all()._configs; } // from bottom to top
    static Ref<ZTL_SpaceConfig> Get(int ID);                                            // none outside the column
    static Ref<ZTL_SpaceConfig> Current();                                              // where the player starts
    static Ref<ZTL_SpaceConfig> Next();                                                 // above it; none at the top
    static Ref<AudioConfig> SfxChangeSkybox() { return all()._sfxChangeSkybox; }

    // Metres above the floor of the first space.
    static float GetWorldYOfSpace(const ZTL_SpaceConfig& space);
    static float GetWorldHeightOfSpace(const ZTL_SpaceConfig& space) { // its top
        return GetWorldYOfSpace(space) + space.RealWorldHeight();
    }
    static Ref<ZTL_SpaceConfig> GetSpaceByWorldY(float worldY); // above all of them still the last one
    // How high so many rockets carry. Who reaches the top of a space flies into the next one.
    static RocketTargetResult FindTargetLayer_ByRocketBoost(double rocketBoost);

private:
    static Factory_ZTL_Space& all() { return Asset::only<Factory_ZTL_Space>(); }

    std::vector<Ref<ZTL_SpaceConfig>> _configs;
    Ref<AudioConfig> _sfxChangeSkybox; // a layer is passed
};
