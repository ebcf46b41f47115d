/*
 * Starts the scene of a tower and ties it to the static bus. onCreate chooses the minigame,
 * subscribes to travel and exit events, switches worlds and then loads the shared state; the
 * remaining methods answer those events or tell the base class which view and name to use.
 */
#include "game/tower/place/MRV_GameManager.h"

#include "game/hub/egg/GachaEvents.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/MinigameEvents.h"
#include "game/hub/settings/BGMHelper.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/tower/rewards/TowerWheel.h"
#include "game/tower/worlds/MRV_World_Config.h"

DESCRIBE(MRV_GameManager) {}

void MRV_GameManager::onCreate() {
    WorldManager::onCreate();
    Game::DataMinigame::Type().setValue(MinigameType::Dremlock); // whose wallet the towers share
    StaticBus<Event_MRV_Teleport>::Subscribe(this, &Self::StaticBus_Teleport);
    // This handler is inherited: the class itself declares only those for teleport and return.
    StaticBus<Event_Gacha_Exit>::Subscribe(this, [this] { StaticBus_Gacha_Exit(); });
    StaticBus<Event_Home_Return>::Subscribe(this, [this] { StaticBus_Home_Return(); });
    Factory_MRV_World::SwitchBetweenWorlds();
    MRV_Static::Load();
}

void MRV_GameManager::StaticBus_Teleport(Event_MRV_Teleport& event) {
    OnTeleport(event.Config, MRV_Static::WorldSelection);
}
void MRV_GameManager::StaticBus_Home_Return() {
    // The same type that onCreate has set, so that the exit names the minigame that was entered.
    StaticBus<Event_Minigame_Exit>::Post({MinigameType::Dremlock});
    BGMHelper::Stop();
}

void MRV_GameManager::onAfterFrame() { Game::DataLuckyWheel::Tend(); }

const AssetRef& MRV_GameManager::ViewGameplay() const { return FactoryPrototype::ViewGameplay(); }

std::string MRV_GameManager::WorldName() const { return Factory_MRV_World::GetCurrent()->WorldName; }
