/*
 * Opens the gameplay view a few frames after a world's scene starts, greets whoever is new to that
 * world, and turns the view on and off when events ask for it. The view reference is the shared
 * state: the loader replaces it, and the event handlers switch its object if there is one.
 * GameplayUI answers the same event for controls in the scene.
 */
#include "game/market/worlds/WorldManager.h"

#include "engine/base/StaticBus.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/views/View.h"
#include "game/core/views/ViewContainer.h"
#include "game/hub/moments/Moment.h"
#include "game/market/worlds/WorldSelection.h"

DESCRIBE(WorldManager) {}
DESCRIBE(GameplayUI) {
    FIELDS(listToggleObjects, joystick)
    OPERATIONS(ToggleGameplayUI)
}

void WorldManager::onCreate() {
    StaticBus<Event_GUI_SetActive>::Subscribe(this, &WorldManager::StaticBus_GUI_SetActive);
}

void WorldManager::onFirstFrame() {
    LoadViewGameplay().forget();
    Greet();
}
void WorldManager::Greet() {
    if (const std::string name = WorldName(); Moment::isFirst("world " + name))
        Moment::play(Welcome(), {.words = name});
}

Task<> WorldManager::LoadViewGameplay() {
    // Stays set across the waits below, so a second call during a load returns at once and can't
    // push a second view.
    if (std::exchange(_isLoadingView, true)) co_return;
    co_await frames(5);
    if (const Ref<UI::View> before = _viewGUI) {
        before->Close();
        // The new view is pushed after the old one's reference has turned null, so the two don't
        // overlap.
        co_await until([before] { return !before; });
    }
    _viewGUI = co_await ViewHelper::PushAsync(ViewGameplay());
    _isLoadingView = false;
}

void WorldManager::OnTeleport(Ref<WorldConfig> world, Ref<WorldSelection> choice) {
    if (choice)
        choice->Close([world] { world->Switch(); });
    else
        world->Switch();
}

void WorldManager::StaticBus_GUI_SetActive(Event_GUI_SetActive& event) {
    if (_viewGUI) _viewGUI->object().setActive(event.IsActived);
}
void WorldManager::StaticBus_Gacha_Exit() {
    if (_viewGUI)
        _viewGUI->object().setActive(true);
    else
        LoadViewGameplay().forget();
}

void GameplayUI::onCreate() {
    StaticBus<Event_GUI_SetActive>::Subscribe(
        this, [this](Event_GUI_SetActive& event) { ToggleGameplayUI(event.IsActived); });
}
void GameplayUI::ToggleGameplayUI(bool isActivated) {
    if (joystick && !isActivated) joystick->reset();
    for (const Ref<SceneObject>& one : listToggleObjects) one->setActive(isActivated);
}
