#include "game/dig/place/DigMode_GameManager.h"

#include "engine/base/StaticBus.h"
#include "engine/scene/Scenes.h"
#include "game/core/views/ViewContainer.h"
#include "game/dig/rewards/Wheel.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(DigMode_GameManager) { FIELDS(_minigameType, _controls) }

// Where a scene is only tried out, and is no world to play in, the player stays.
template<class Worlds> static void goToSavedWorld() {
    auto isHere = [](const Ref<DigMode_World_Config>& world) { return world->SceneName() == Scenes::active().name; };
    if (std::ranges::any_of(Worlds::Configs(), isHere)) Worlds::Switch();
}

void DigMode_GameManager::onCreate() {
    Game::DataMinigame::Type().setValue(_minigameType);
    StaticBus<Event_GUI_SetActive>::Subscribe(this, &DigMode_GameManager::OnSetActive);
    StaticBus<Event_DigMode_Teleport>::Subscribe(this, &DigMode_GameManager::OnTeleport);
    if (_minigameType == MinigameType::Dremlock)
        goToSavedWorld<BombMode::Factory_BombMode_World>();
    else
        goToSavedWorld<Factory_DigMode_World>();
}

void DigMode_GameManager::onAfterFrame() { Game::DigMode::DigMode_DataLuckyWheel::instance().GiveDailySpin(); }

Task<> DigMode_GameManager::LoadView() {
    if (std::exchange(_isLoadingView, true)) co_return;
    co_await frames(5);
    _viewGUI = co_await ViewHelper::PushAsync(FactoryPrototype::ViewGameplayDigMode());
    _isLoadingView = false;
}

void DigMode_GameManager::OnSetActive(Event_GUI_SetActive& event) {
    if (_viewGUI)
        _viewGUI->object().setActive(event.IsActived);
    else if (event.IsActived)
        LoadView().forget();
    if (_controls) _controls->setActive(event.IsActived);
}

void DigMode_GameManager::OnTeleport(Event_DigMode_Teleport& event) {
    auto travel = [world = event.Config, minigame = _minigameType] { world->Switch(minigame); };
    if (DigMode_Static::WorldSelection)
        DigMode_Static::CloseWorldSelection(travel);
    else
        travel();
}
