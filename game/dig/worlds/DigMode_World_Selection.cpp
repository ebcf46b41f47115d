/*
 * Lists the worlds of the minigame being played, finds the locked one after the current one, and
 * decides when the player is led to the pad. WorldsOfMinigame feeds the window, NextWorld and
 * WayToWorlds alike. The window puts itself into a shared reference when created, through which
 * other code can close it.
 */
#include "game/dig/worlds/DigMode_World_Selection.h"

#include "game/hub/ads/AdsHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(DigMode_World_Selection) {}
DESCRIBE(DigMode_World_Selection_Item) {}
DESCRIBE(DigMode_Teleport) {}
DESCRIBE(WayToWorlds) {}

std::vector<Ref<WorldConfig>> DigMode_Static::WorldsOfMinigame() {
    const MinigameType minigame = Game::DataMinigame::Type().value();
    // A vector of derived Refs doesn't convert to one of base Refs, so a new list is built.
    auto all = [](const auto& worlds) { return std::vector<Ref<WorldConfig>>(worlds.begin(), worlds.end()); };
    if (minigame == MinigameType::Cavrosk) return all(Factory_DigMode_World::Configs());
    if (minigame == MinigameType::Dremlock) return all(BombMode::Factory_BombMode_World::Configs());
    logError("There are no worlds to travel to in " + nameOf(minigame));
    return {};
}
Ref<WorldConfig> DigMode_Static::NextWorld() {
    const Ref<DigMode_World_Config> here = CurrentWorld();
    if (!here) return nullptr;
    // Goes by ID, not by place in the list: from world 3 only ID 4 counts, and nothing comes back
    // if that one is missing or already unlocked.
    for (const Ref<WorldConfig>& world : WorldsOfMinigame())
        if (world->ID == here->ID + 1) return world->IsUnlocked() ? nullptr : world;
    return nullptr;
}
std::vector<Ref<WorldConfig>> DigMode_World_Selection::Worlds() const { return DigMode_Static::WorldsOfMinigame(); }

bool WayToWorlds::IsDue() const {
    return RemoteConfig::CONFIG().TutorialRemoteConfig.First10Cup &&
           std::ranges::any_of(DigMode_Static::WorldsOfMinigame(), &WorldConfig::IsForSale);
}

void DigMode_World_Selection::onCreate() {
    WorldSelection::onCreate();
    DigMode_Static::WorldSelection = this;
}
void DigMode_World_Selection::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_PetGacha_Close);
}

void DigMode_Static::CloseWorldSelection(std::function<void()> onClosed) {
    // Without an open window onClosed is dropped, not called.
    if (WorldSelection) WorldSelection->Close(std::move(onClosed));
}
