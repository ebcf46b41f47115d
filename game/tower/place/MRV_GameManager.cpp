#include "game/tower/place/MRV_GameManager.h"

#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/tower/rewards/Wheel.h"
#include "game/tower/worlds/MRV_World_Config.h"

DESCRIBE(MRV_GameManager) {}

void MRV_GameManager::onCreate() {
    WorldManager::onCreate();
    Game::DataMinigame::Type().setValue(MinigameType::Dremlock); // whose wallet the towers share
    StaticBus<Event_MRV_Teleport>::Subscribe(
        this, [](Event_MRV_Teleport& event) { OnTeleport(event.Config, MRV_Static::WorldSelection); });
    Factory_MRV_World::SwitchBetweenWorlds();
}

void MRV_GameManager::onAfterFrame() { Game::DataLuckyWheel::instance().GiveDailySpin(); }

const AssetRef& MRV_GameManager::ViewGameplay() const { return FactoryPrototype::ViewGameplay(); }

std::string MRV_GameManager::WorldName() const { return Factory_MRV_World::GetCurrent()->WorldName; }
