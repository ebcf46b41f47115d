// The worlds in which players dig and throw bombs: each is a scene with its own price and its own multipliers.
#pragma once
#include "engine/base/CValue.h"
#include "engine/base/StaticBus.h"
#include "engine/ui/elements/Image.h"
#include "game/core/components/AssetSingleton.h"
#include "game/dig/worlds/WorldBlock.h"
#include "game/hub/shared/GameEnums.h"

class Template;

struct DigMode_GroundLayer {
    RECORD(DigMode_GroundLayer)
    std::string layerName;
};

class DigMode_World_Config : public Asset {
    ASSET(DigMode_World_Config, Asset)
public:
    int ID = 1; // from 1 on within its minigame
    std::string WorldName;
    int CupReward = 1; // for reaching the bottom
    Sprite Thumbnail, ThumbnailHome;
    Color SkyColor, GroundColor; // of its card, from top to bottom
    std::string CostCup;         // as a compact number
    ::UnlockType UnlockType = ::UnlockType::Cup;
    bool IsCommingSoon = false;
    double digSizeMultiplier = 1, cooldownMultiplier = 1, coinMultiplier = 1;

    MinigameType Minigame() const { return _minigameType; }
    const std::string& SceneName() const { return _sceneName; }
    std::string GroundName(float depth) const; // in metres; the last ground reaches down to the bottom
    double CostConverted() const;
    bool IsUnlocked() const { return Data().IsUnlocked(); }
    bool IsSelected() const;
    DigMode_World_Data& Data() const; // of its own minigame; a free world is unlocked by that
    void Unlock();                    // whoever calls it has taken the price
    void Paint(SceneObject& card) const;
    // Goes there, unless the player is there already.
    void Switch(MinigameType minigame) const;

private:
    bool IsBombWorld() const { return _minigameType == MinigameType::Dremlock; }

    MinigameType _minigameType = MinigameType::Cavrosk;
    std::string _sceneName;
    std::vector<DigMode_GroundLayer> _groundLayers;
    float _layerHeight = 100; // metres of each
};

// A better world than any before was unlocked.
struct Event_DigMode_World_Best {};

// The multipliers of the world that was entered last.
namespace DigMode_Static {
extern CValue<double> MapCoinMultiplier, MapDigSizeMultiplier, MapCooldownMultiplier;
}

// The list of worlds of a minigame, in order.
template<class Factory, class Block, MinigameType type> class WorldFactory : public AssetSingleton<Factory> {
public:
    static const std::vector<Ref<DigMode_World_Config>>& Configs() { return all()._configs; }
    static Ref<DigMode_World_Config> Get(int ID) {
        for (const Ref<DigMode_World_Config>& config : Configs())
            if (config && config->ID == ID) return config;
        return nullptr;
    }
    static Ref<DigMode_World_Config> GetCurrent() { return Get(Block::WorldIndex().value()); }
    static void Switch();
    static Ref<Template> SelectionHome() { return all()._selectionHome; } // in the yard
    static void CreateHomeSelection();

protected:
    static Factory& all() { return Asset::only<Factory>(); }
};

class Factory_DigMode_World
    : public WorldFactory<Factory_DigMode_World, DiggerMode::DataDigMode_World, MinigameType::Cavrosk> {
    ASSET(Factory_DigMode_World, Asset)
public:
    static Ref<Template> SelectionPopup() { return all()._selectionPopup; } // inside a world, also for bombs

private:
    friend WorldFactory;
    std::vector<Ref<DigMode_World_Config>> _configs;
    Ref<Template> _selectionPopup, _selectionHome;
};

namespace BombMode {
class Factory_BombMode_World : public WorldFactory<Factory_BombMode_World, DataBomb_World, MinigameType::Dremlock> {
    ASSET(Factory_BombMode_World, Asset)
private:
    friend WorldFactory;
    std::vector<Ref<DigMode_World_Config>> _configs;
    Ref<Template> _selectionHome;
};
} // namespace BombMode

namespace DigMode_Static {
Ref<DigMode_World_Config> CurrentWorld(); // of the minigame that is played
}
