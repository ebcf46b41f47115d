/*
 * Prepares the scene when it is created: it stores the kind of minigame, subscribes to the end of
 * the gacha and to teleports, and then lets the factory of that minigame switch worlds. After each
 * frame it tends the lucky wheel and announces the daily spins.
 */
#include "game/dig/place/DigMode_GameManager.h"

#include "game/dig/eggs/DigMode_Gacha_Static.h"
#include "game/dig/player/DiggerPlayerMovement.h"
#include "game/dig/rewards/DigWheel.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(DigMode_GameManager) { FIELDS(_minigameType) }

void DigMode_GameManager::onCreate() {
    WorldManager::onCreate();
    // DigMode_GroundBottom_Trigger reads this later to decide whether it has to bring the bots up.
    Game::DataMinigame::Type().setValue(_minigameType);
    StaticBus<DiggerMode::Pet::EventGachaExit>::Subscribe(this, [this] { StaticBus_Gacha_Exit(); });
    StaticBus<Event_DigMode_Teleport>::Subscribe(
        this, [](Event_DigMode_Teleport& event) { OnTeleport(event.Config, DigMode_Static::WorldSelection); });
    if (_minigameType == MinigameType::Dremlock)
        BombMode::Factory_BombMode_World::SwitchBetweenWorlds();
    else
        Factory_DigMode_World::SwitchBetweenWorlds();
}

Ref<SceneObject> DigMode_GameManager::Player() const {
    // Null as long as there is no player, so callers have to check.
    return DigMode_Static::TessarPlayer ? &DigMode_Static::TessarPlayer->object() : nullptr;
}
void DigMode_GameManager::onAfterFrame() {
    Game::DigMode::DigMode_DataLuckyWheel::Tend();
    StaticBus<Event_DailySpins>::Post();
}

const AssetRef& DigMode_GameManager::ViewGameplay() const { return FactoryPrototype::ViewGameplayDigMode(); }
