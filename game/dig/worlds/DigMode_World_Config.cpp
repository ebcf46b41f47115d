#include "game/dig/worlds/DigMode_World_Config.h"

#include "game/dig/worlds/DigMode_LogUtils.h"
#include "game/hub/minigames/DataMinigame.h"

using BombMode::DataBomb_World;
using BombMode::Factory_BombMode_World;
using DiggerMode::DataDigMode_World;

DESCRIBE(DigMode_GroundLayer) { FIELDS(layerName) }
DESCRIBE(DigMode_World_Config) {
    FIELDS(_minigameType, _groundLayers, _layerHeight, CupReward, ThumbnailHome, digSizeMultiplier, cooldownMultiplier)
}
DESCRIBE(Factory_DigMode_World) { FIELDS(_configs, _selectionPopup, _selectionHome) }

namespace DigMode_Static {
CValue<double> MapCoinMultiplier(1), MapDigSizeMultiplier(1), MapCooldownMultiplier(1);

Ref<DigMode_World_Config> CurrentWorld() {
    const bool isBombing = Game::DataMinigame::Type().value() == MinigameType::Dremlock;
    return isBombing ? Factory_BombMode_World::GetCurrent() : Factory_DigMode_World::GetCurrent();
}
} // namespace DigMode_Static

std::string DigMode_World_Config::GroundName(float depth) const {
    if (_groundLayers.empty()) return "";
    const float layer = std::max(0.f, depth) / std::max(1.f, _layerHeight);
    return _groundLayers[size_t(std::min(layer, float(_groundLayers.size() - 1)))].layerName;
}

WorldProgress& DigMode_World_Config::Progress() const {
    if (IsBombWorld()) return DataBomb_World::instance();
    return DataDigMode_World::instance();
}

void DigMode_World_Config::TellBest() const { StaticBus<Event_DigMode_World_Best>::Post(); }

void DigMode_World_Config::Prepare() const {
    DigMode_Static::MapCoinMultiplier.setValue(coinMultiplier);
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
DESCRIBE(Factory_BombMode_World) { FIELDS(_configs, _selectionHome) }
} // namespace BombMode
