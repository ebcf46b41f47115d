// The worlds in which players dig and throw bombs.
#pragma once
#include "engine/base/CValue.h"
#include "engine/base/StaticBus.h"
#include "engine/render/world/EarthLook.h"
#include "engine/terrain/TerrainGround.h"
#include "game/dig/worlds/DigWorldBlock.h"
#include "game/market/worlds/WorldConfig.h"
#include "game/market/worlds/WorldFactory.h"

struct DigMode_GroundLayer {
    RECORD(DigMode_GroundLayer)
    std::string layerName;
    Sprite layerTexture; // its picture, if it has one
    GroundKind ground = GroundKind::Topsoil;
    float thickness = 10; // metres
};

class DigMode_World_Config : public WorldConfig {
    ASSET(DigMode_World_Config, WorldConfig)
public:
    int CupReward = 1;       // for reaching the bottom
    int CoinReward = 0;      // the same
    float DepthInterval = 5; // metres after which digs get smaller and rests longer
    Sprite ThumbnailHome;
    double digSizeMultiplier = 1, cooldownMultiplier = 1;
    double groundHardness = 1; // for whoever asks

    const std::vector<DigMode_GroundLayer>& GroundLayers() const { return _groundLayers; } // from the lawn down
    float Depth() const;                                                                   // metres, of all layers
    int LayerAt(float depth) const; // the last one also below it; -1 without any
    std::string GroundName(float depth) const;
    size_t WaysDown() const;      // that his cups stand for
    Ref<EarthLook> Earth() const; // what its layers look like on his next way down; none without any
    std::string Light() const;    // the lawn's look until then; none: the scene's own

    // Given, and not called by the game yet
    using WorldConfig::Switch;
    void Switch(MinigameType minigame) const { SwitchIn(ProgressOf(minigame)); } // as that one's world
    Bomb_World_Data& BombData() const;

private:
    static WorldProgress& ProgressOf(MinigameType minigame);
    WorldProgress& Progress() const override { return ProgressOf(_minigameType); }
    void Prepare() const override;
    void TellBest() const override;

    MinigameType _minigameType = MinigameType::Cavrosk;
    std::vector<DigMode_GroundLayer> _groundLayers;
    std::vector<Ref<EarthLook>> _earths; // one after the other, for each way down ...
    std::vector<std::string> _lights;    // ... as time passes on the lawn
};

// A better world than any before was unlocked.
struct Event_DigMode_World_Best {};

class Factory_DigMode_World
    : public WorldFactory<Factory_DigMode_World, DigMode_World_Config, DiggerMode::DataDigMode_World> {
    ASSET(Factory_DigMode_World, Asset)
private:
    friend WorldFactory;
    std::vector<Ref<DigMode_World_Config>> _configs;
    Ref<Template> _selectionPopup, _selectionHome;
};

namespace BombMode {
class Factory_BombMode_World : public WorldFactory<Factory_BombMode_World, DigMode_World_Config, DataBomb_World> {
    ASSET(Factory_BombMode_World, Asset)
private:
    friend WorldFactory;
    std::vector<Ref<DigMode_World_Config>> _configs;
    Ref<Template> _selectionPopup, _selectionHome;
};
} // namespace BombMode

namespace DigMode_Static {
// The multipliers of the world that was entered last.
extern CValue<double> MapCoinMultiplier, MapGroundHardness, MapDigSizeMultiplier, MapCooldownMultiplier;
inline Event<bool> EventGacha;            // an egg begins to hatch, or no more will
Ref<DigMode_World_Config> CurrentWorld(); // of the minigame that is played
} // namespace DigMode_Static
