/*
 * Joins a world's fixed entry with the player's progress to tell whether it is open, for sale or
 * still to come, and opens it or goes there. Neither Unlock nor Switch looks at the price or the
 * lock, so their callers must have settled that before.
 */
#include "game/market/worlds/WorldConfig.h"

#include "engine/base/Format.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/elements/Shape.h"
#include "game/hub/ads/LogHelper.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/worlds/WorldLock.h"

DESCRIBE(WorldConfig) {
    FIELDS(ID, WorldName, _sceneName, Thumbnail, SkyColor, GroundColor, CostCup, UnlockType, coinMultiplier)
    d.field("IsCommingSoon", &Self::_isCommingSoon);
}

void WorldConfig::OnInitialize() {
    const std::string scene = "scenes/" + _sceneName;
    // Only a scene that is named but doesn't exist is worth a complaint; a world that is announced
    // or has no name yet may lack one.
    if (_isCommingSoon || _sceneName.empty() || Content::exists(scene)) return;
    Content::complain(
        {Content::read(address())->place, format("there is no '{}'", scene) + Content::suggestion(scene)});
}
bool WorldConfig::IsCommingSoon() const { return _isCommingSoon || !Content::exists("scenes/" + _sceneName); }

World_Data& WorldConfig::Data() const {
    World_Data& data = Progress().World(ID);
    // A free world is opened on reading and not by Unlock, so the best world stays as it was and
    // nothing is logged.
    if (UnlockType == ::UnlockType::Free) data.Unlock();
    return data;
}

bool WorldConfig::IsForSale() const {
    // Cups equal to the price are enough.
    return CostConverted() <= Game::DataCurrency::Get(CurrencyType::Cup).value() && !IsUnlocked() && !IsCommingSoon();
}

void WorldConfig::Unlock() {
    Data().Unlock();
    CValue<int>& best = Progress().Best();
    // The best world only rises: opening 2 when 4 is the best unlocks it, but logs and tells
    // nothing.
    if (best.value() < ID) {
        best.setValue(ID);
        LogHelper::LogBestWorld(ID);
        TellBest();
    }
}

void WorldConfig::Paint(SceneObject& card) const {
    card.get<Shape>()->setColors(SkyColor, GroundColor);
    if (auto lock = card.getBelow<WorldLock>(true)) lock->Show(CostConverted());
}

void WorldConfig::Switch() const { SwitchIn(Progress()); }
void WorldConfig::SwitchIn(WorldProgress& progress) const {
    if (Scenes::active().name == _sceneName) return;
    Prepare();
    // Stored before the load begins, so that the new scene finds its own world as the current one.
    progress.Current().setValue(ID);
    SceneLoaderPlus::Load(_sceneName);
}
