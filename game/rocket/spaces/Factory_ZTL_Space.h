// The column of spaces that rockets fly through, one above the other. Every height has two measures: metres of the
// world, from the floor of the first space on, and the number that players read and are paid for.
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/ui/Sprite.h"
#include "game/core/components/AssetSingleton.h"
#include "game/core/numbers/CompactNumber.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/rocket/spaces/ZTL_RocketConfig.h"

class AudioConfig;

struct ZTL_Space_Data;

struct Event_ZTL_Space_Construct_Completed {}; // once in a visit: the spaces are there
struct Event_ZTL_Space_Switch_Completed {};    // whenever the player has come to one

// A band of a space's sky, up to where the next one begins.
struct ZTL_SpaceLayer {
    RECORD(ZTL_SpaceLayer)
    std::string LayerName;          // the first one's is the space's own
    std::string Look;               // of the sky
    std::vector<std::string> Hours; // its looks later on, round and round
    Ref<AudioConfig> BGM;           // none: the music goes on
    Sprite Picture;                 // of what flies there, for its mark

    const std::string& LogicHeightStr() const { return _logicHeight.Text(); }
    double LogicHeight() const { return _logicHeight.Number(); }
    const std::string& LookAt(size_t hour) const;

private:
    CompactNumber _logicHeight{"0"}; // where it begins
};

class ZTL_SpaceConfig : public Asset {
    ASSET(ZTL_SpaceConfig, Asset)
public:
    int ID() const { return _ID; }
    const std::vector<ZTL_SpaceLayer>& Infos() const { return _infos; } // from bottom to top; never none
    const std::string& SpaceName() const { return _infos.front().LayerName; }
    const AssetRef& AssetReference() const { return _assetReference; } // what stands on its ground
    bool IsCommingSoon() const { return _isCommingSoon; }
    Sprite Thumbnail, IconLayerSpace, IconNextSpace;
    Ref<AudioConfig> BGMStart() const { return _infos.front().BGM; }

    // ---- the rockets on its field ----
    const std::vector<float>& RocketProbabilities() const { return _rocketProbabilities; } // of the kinds, in order
    int RocketQuantityMax() const { return _rocketQuantityMax; }
    float RocketStableQuantityRate() const {
        return _rocketStableQuantityRate;
    } // as many lie there once it is full ...
    float RocketStartQuantityRate() const { return _rocketStartQuantityRate; } // ... and when somebody comes
    int RandomRocket() const;                                                  // a kind, from 1 on
    const ZTL_RocketSpawn_Config& RocketVIPConfig() const { return *_rocketVIPConfig; }

    // ---- its heights ----
    float RealWorldHeight() const; // metres
    double MinLogicHeight() const { return GetCachedLogicHeights().front(); }
    double TopLogicHeight() const { return GetCachedLogicHeights().back(); } // where the next space begins
    const std::string& MinLogicHeightStr() const { return _infos.front().LogicHeightStr(); }
    const std::string& TopLogicHeightStr() const { return _infos.back().LogicHeightStr(); }
    double LogicHeightRange() const { return TopLogicHeight() - MinLogicHeight(); }
    double RandomHighWithin() const;
    double GetLogicHeightFromWorldY(float worldY) const; // metres above its floor
    float GetWorldHeightForLogicHeight(double logicHeight) const;
    float GetNormalizedByWorldY(float worldY) const; // 0 at its floor, 1 at its top
    float GetNormalizedUIPositionByLogicHeight(double logicHeight) const;
    const std::vector<double>& GetCachedLogicHeights() const;     // where its layers begin
    const std::vector<float>& GetLayerWorldHeightsCached() const; // the same in metres above its floor
    int LayerAt(double logicHeight) const;

    // ---- how far the player has come ----
    ZTL_Space_Data& Data() const; // a free space is unlocked by that
    bool IsUnlocked() const;
    bool IsUnlockable() const; // he has been so high
    void Unlock();

    // Given, and not called by the game yet
    double BaseLogicHeight() const { return MinLogicHeight(); }
    double LogicHighStart() const { return MinLogicHeight(); }
    double LogicHighEnd() const { return TopLogicHeight(); }
    std::vector<float> CalculateLayerWorldHeights() const { return GetLayerWorldHeightsCached(); }
    ::UnlockType UnlockType() const { return _unlockType; }

private:
    int _ID = 1; // its place in the column, from 1 on
    float _realWorldHeight = 10'000;
    std::vector<ZTL_SpaceLayer> _infos;
    AssetRef _assetReference;
    ::UnlockType _unlockType = ::UnlockType::Ads;
    bool _isCommingSoon = false;
    std::vector<float> _rocketProbabilities;
    int _rocketQuantityMax = 100;
    float _rocketStableQuantityRate = 0.95f, _rocketStartQuantityRate = 0.4f;
    Ref<ZTL_RocketSpawn_Config> _rocketVIPConfig;
    mutable std::vector<double> _cachedLogicHeights;
    mutable std::vector<float> _cachedLayerWorldHeights;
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
    static Ref<ZTL_SpaceConfig> GetByIndex(int idx);                                    // from 0 on; the nearest one
    static Ref<ZTL_SpaceConfig> Current();                                              // where the player starts
    static Ref<ZTL_SpaceConfig> Next();                                                 // above it; none at the top
    static bool IsNextNew(); // open to him, and he has never been there
    static Ref<AudioConfig> SfxChangeSkybox() { return all()._sfxChangeSkybox; }

    // Metres above the floor of the first space.
    static float GetWorldYOfSpace(const ZTL_SpaceConfig& space);
    static float GetWorldYOfSpace(int spaceIdx) { return GetWorldYOfSpace(*GetByIndex(spaceIdx)); }
    static float GetWorldHeightOfSpace(const ZTL_SpaceConfig& space) { // its top
        return GetWorldYOfSpace(space) + space.RealWorldHeight();
    }
    static int FindSpaceIndex_ByHeight(float worldY); // below and above all of them the last one
    static Ref<ZTL_SpaceConfig> GetSpaceByWorldY(float worldY) { return Spaces()[FindSpaceIndex_ByHeight(worldY)]; }
    // How high so many rockets carry. Who reaches the top of a space flies into the next one.
    static RocketTargetResult FindTargetLayer_ByRocketBoost(double rocketBoost);

    // Given, and not called by the game yet
    // The way to a height within one space; its metres count from that space's floor.
    static RocketTargetResult FindTargetLayer_ByLogicHeight(const ZTL_SpaceConfig& space, double logicHeight);

private:
    static Factory_ZTL_Space& all() { return Asset::only<Factory_ZTL_Space>(); }

    std::vector<Ref<ZTL_SpaceConfig>> _configs;
    Ref<AudioConfig> _sfxChangeSkybox; // a layer is passed
};
