#include "game/dig/place/DigMode_GameManager.h"

#include "game/dig/rewards/Wheel.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(DigMode_GameManager) { FIELDS(_minigameType) }

void DigMode_GameManager::onCreate() {
    WorldManager::onCreate();
    Game::DataMinigame::Type().setValue(_minigameType);
    StaticBus<Event_DigMode_Teleport>::Subscribe(this, &DigMode_GameManager::OnTeleport);
    if (_minigameType == MinigameType::Dremlock)
        BombMode::Factory_BombMode_World::SwitchBetweenWorlds();
    else
        Factory_DigMode_World::SwitchBetweenWorlds();
}

void DigMode_GameManager::onAfterFrame() { Game::DigMode::DigMode_DataLuckyWheel::instance().GiveDailySpin(); }

const AssetRef& DigMode_GameManager::ViewGameplay() const { return FactoryPrototype::ViewGameplayDigMode(); }

void DigMode_GameManager::OnTeleport(Event_DigMode_Teleport& event) {
    auto travel = [world = event.Config] { world->Switch(); };
    if (DigMode_Static::WorldSelection)
        DigMode_Static::CloseWorldSelection(travel);
    else
        travel();
}
