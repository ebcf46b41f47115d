#include "game/dig/worlds/DigMode_World_Config.h"

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/elements/Shape.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/worlds/DigMode_LogUtils.h"
#include "game/hub/ads/LogHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/scenes/SceneLoaderPlus.h"

using BombMode::DataBomb_World;
using BombMode::Factory_BombMode_World;
using DiggerMode::DataDigMode_World;

DESCRIBE(DigMode_GroundLayer) { FIELDS(layerName) }
DESCRIBE(DigMode_World_Config) {
    FIELDS(_minigameType, _groundLayers, _layerHeight, ID, WorldName, CupReward, _sceneName, Thumbnail, ThumbnailHome,
           SkyColor, GroundColor, CostCup, UnlockType, IsCommingSoon, digSizeMultiplier, cooldownMultiplier,
           coinMultiplier)
}
DESCRIBE(Factory_DigMode_World) { FIELDS(_configs, _selectionPopup, _selectionHome) }

namespace DigMode_Static {
CValue<double> MapCoinMultiplier(1), MapDigSizeMultiplier(1), MapCooldownMultiplier(1);

Ref<DigMode_World_Config> CurrentWorld() {
    const bool isBombing = Game::DataMinigame::Type().value() == MinigameType::Dremlock;
    return isBombing ? Factory_BombMode_World::GetCurrent() : Factory_DigMode_World::GetCurrent();
}
} // namespace DigMode_Static

double DigMode_World_Config::CostConverted() const { return UtilsNumber::ParseCompactNumber(CostCup); }

std::string DigMode_World_Config::GroundName(float depth) const {
    if (_groundLayers.empty()) return "";
    const float layer = std::max(0.f, depth) / std::max(1.f, _layerHeight);
    return _groundLayers[size_t(std::min(layer, float(_groundLayers.size() - 1)))].layerName;
}

bool DigMode_World_Config::IsSelected() const {
    return ID == (IsBombWorld() ? DataBomb_World::WorldIndex() : DataDigMode_World::WorldIndex()).value();
}

DigMode_World_Data& DigMode_World_Config::Data() const {
    DigMode_World_Data& data = IsBombWorld() ? DataBomb_World::Get(ID) : DataDigMode_World::Get(ID);
    if (UnlockType == ::UnlockType::Free) data.Unlock();
    return data;
}

void DigMode_World_Config::Unlock() {
    Data().Unlock();
    CValue<int>& best = IsBombWorld() ? DataBomb_World::BestWorld() : DataDigMode_World::BestWorld();
    if (best.value() < ID) {
        best.setValue(ID);
        LogHelper::LogBestWorld(ID);
        StaticBus<Event_DigMode_World_Best>::Post();
    }
    DataDigMode_World::Save();
}

void DigMode_World_Config::Paint(SceneObject& card) const { card.get<Shape>()->setColors(SkyColor, GroundColor); }

void DigMode_World_Config::Switch(MinigameType minigame) const {
    if (Scenes::active().name == _sceneName) return;
    DigMode_Static::MapCoinMultiplier.setValue(coinMultiplier);
    DigMode_Static::MapDigSizeMultiplier.setValue(digSizeMultiplier);
    DigMode_Static::MapCooldownMultiplier.setValue(cooldownMultiplier);
    if (minigame == MinigameType::Dremlock) DataBomb_World::WorldIndex().setValue(ID);
    DataDigMode_World::WorldIndex().setValue(ID);
    SceneLoaderPlus::Load(_sceneName);
    DigMode_LogUtils::LogDigModeSwitchWorld(ID, _minigameType);
}

template<class Factory, class Block, MinigameType type> void WorldFactory<Factory, Block, type>::Switch() {
    if (!GetCurrent()) Block::WorldIndex().setValue(1); // the saved one is no longer there
    if (Ref<DigMode_World_Config> world = GetCurrent())
        world->Switch(type);
    else
        logError("There is no world to play " + nameOf(type) + " in");
}
template<class Factory, class Block, MinigameType type> void WorldFactory<Factory, Block, type>::CreateHomeSelection() {
    if (SelectionHome()) PopupManager::Create(SelectionHome());
}
template class WorldFactory<Factory_DigMode_World, DataDigMode_World, MinigameType::Cavrosk>;
template class WorldFactory<Factory_BombMode_World, DataBomb_World, MinigameType::Dremlock>;

namespace DiggerMode {
DESCRIBE(DataDigMode_World) {}
} // namespace DiggerMode
namespace BombMode {
DESCRIBE(DataBomb_World) {}
DESCRIBE(Factory_BombMode_World) { FIELDS(_configs, _selectionHome) }
} // namespace BombMode
