/*
 * Works out what a world of layered ground is like at a given depth and on the player's next way
 * down, and publishes its multipliers when it is entered. Layers are measured from the top by
 * their thickness, while earth and light follow from the cups in the wallet. Digging and bombing
 * share this config type but keep separate progress, picked by minigame.
 */
#include "game/dig/worlds/DigMode_World_Config.h"

#include "game/dig/worlds/DigMode_LogUtils.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/hub/wallet/DataCurrency.h"

using BombMode::DataBomb_World;
using BombMode::Factory_BombMode_World;
using DiggerMode::DataDigMode_World;

DESCRIBE(BottomProgress) { FIELDS(_firstTimeReachBottom, _reachBottomCount) }
DESCRIBE(DigMode_GroundLayer) {
    FIELDS(layerName, layerTexture, ground, thickness)
    d.within("thickness", 0.5, 100);
}
DESCRIBE(DigMode_World_Config) {
    FIELDS(_minigameType, _groundLayers, CupReward, CoinReward, DepthInterval, ThumbnailHome, _earths, _lights,
           digSizeMultiplier, cooldownMultiplier, groundHardness)
}
DESCRIBE(Factory_DigMode_World) { FIELDS(_configs, _selectionPopup, _selectionHome) }

namespace DigMode_Static {
// They start at 1, which changes nothing in a product, until Prepare writes a world's own values.
CValue<double> MapCoinMultiplier(1), MapGroundHardness(1), MapDigSizeMultiplier(1), MapCooldownMultiplier(1);

Ref<DigMode_World_Config> CurrentWorld() {
    // Any minigame other than Dremlock gets the digging world.
    const bool isBombing = Game::DataMinigame::Type().value() == MinigameType::Dremlock;
    return isBombing ? Factory_BombMode_World::GetCurrent() : Factory_DigMode_World::GetCurrent();
}
} // namespace DigMode_Static

float DigMode_World_Config::Depth() const {
    float depth = 0;
    for (const DigMode_GroundLayer& layer : _groundLayers) depth += layer.thickness;
    return depth;
}

// Takes one thickness after another off the depth until the rest is negative. With layers of 10
// and 5 metres, depth 9 gives 0, depth 10 gives 1, as a border belongs to the layer below it, and
// depth 40 stays at 1. Without layers, last is -1, the loop never runs and -1 comes back.
int DigMode_World_Config::LayerAt(float depth) const {
    int layer = 0;
    const int last = int(_groundLayers.size()) - 1;
    while (layer < last && (depth -= _groundLayers[size_t(layer)].thickness) >= 0) layer++;
    return std::min(layer, last);
}

std::string DigMode_World_Config::GroundName(float depth) const {
    // The check for an empty list must come first: LayerAt's -1 would turn into a huge index.
    return _groundLayers.empty() ? "" : _groundLayers[size_t(LayerAt(depth))].layerName;
}

size_t DigMode_World_Config::WaysDown() const {
    constexpr double most = 1e9; // saves may hold anything
    // With 7 cups and a reward of 2 this is 3.5, cut to 3, so of two earths the second is shown. A
    // reward below 1 counts as 1 to avoid dividing by zero, and clamping comes before the cast
    // because a double that doesn't fit has no defined result.
    return size_t(std::clamp(Game::DataCurrency::Get(_minigameType, CurrencyType::Cup).value() / std::max(CupReward, 1),
                             0.0, most));
}
Ref<EarthLook> DigMode_World_Config::Earth() const {
    return _earths.empty() ? nullptr : _earths[WaysDown() % _earths.size()];
}
std::string DigMode_World_Config::Light() const { return _lights.empty() ? "" : _lights[WaysDown() % _lights.size()]; }

WorldProgress& DigMode_World_Config::ProgressOf(MinigameType minigame) {
    if (minigame == MinigameType::Dremlock) return DataBomb_World::instance();
    return DataDigMode_World::instance();
}

Bomb_World_Data& DigMode_World_Config::BombData() const {
    Bomb_World_Data& data = DataBomb_World::Get(ID);
    // Asking for a free world's record also unlocks it, so this is more than a read.
    if (UnlockType == ::UnlockType::Free) data.Unlock();
    return data;
}

void DigMode_World_Config::TellBest() const { StaticBus<Event_DigMode_World_Best>::Post(); }

void DigMode_World_Config::Prepare() const {
    DigMode_Static::MapCoinMultiplier.setValue(coinMultiplier);
    DigMode_Static::MapGroundHardness.setValue(groundHardness);
    DigMode_Static::MapDigSizeMultiplier.setValue(digSizeMultiplier);
    DigMode_Static::MapCooldownMultiplier.setValue(cooldownMultiplier);
    DataDigMode_World::WorldIndex().setValue(ID); // bombs fall on its ground, too
    DigMode_LogUtils::LogDigModeSwitchWorld(ID, _minigameType);
}

namespace DiggerMode {
DESCRIBE(DataDigMode_World) {}
} // namespace DiggerMode
namespace BombMode {
DESCRIBE(DataBomb_World) {}
DESCRIBE(Factory_BombMode_World) { FIELDS(_configs, _selectionPopup, _selectionHome) }
} // namespace BombMode
