/*
 * Looks up the table of minigames by type or by name, and passes the choice of a world and going
 * on to the Minigame concerned.
 */
#include "game/hub/minigames/FactoryMinigame.h"

#include "engine/scene/Template.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/Minigame.h"

DESCRIBE(MinigameConfig) { FIELDS(_type, _currencyOverlays, _sceneName, Thumbnail, Title, State) }
DESCRIBE(FactoryMinigame) { FIELDS(_configs, _selectionPopup, _worldSelectionPopup) }

Ref<MinigameConfig> FactoryMinigame::Get(MinigameType type) {
    for (const Ref<MinigameConfig>& config : Configs())
        if (config && config->Type() == type) return config;
    return nullptr;
}
std::vector<std::string> FactoryMinigame::Build() {
    std::vector<std::string> names;
    // Empty slots give no name, so the list can be shorter than Configs().
    for (const Ref<MinigameConfig>& config : Configs())
        if (config) names.push_back(nameOf(config->Type()));
    return names;
}
Ref<Popup> FactoryMinigame::CreateSelection() { return PopupManager::Create(only<FactoryMinigame>()._selectionPopup); }

void FactoryMinigame::CreateWorldSelection(MinigameType type) {
    // A type without a Minigame is passed over silently, as in Load.
    if (const Minigame* minigame = Minigame::Get(type)) minigame->ChooseWorld();
}
void FactoryMinigame::Load() {
    if (const Minigame* minigame = Minigame::Get(Game::DataMinigame::Type().value())) minigame->GoOn();
}
