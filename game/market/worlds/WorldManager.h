// Runs the scene of a world: lays the minigame's own screen over it, and hides it while something is shown alone.
// Minigames add what else happens there.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/hub/scenes/Event_GUI_SetActive.h"

namespace UI {
class View;
}
class Joystick;
class WorldConfig;
class WorldSelection;

class WorldManager : public Component {
    COMPONENT(WorldManager, Component)
public:
    Ref<UI::View> ViewGUI() const { return _viewGUI; }
    virtual Ref<SceneObject> Player() const { return nullptr; } // whom lessons lead; none in minigames with their own
    Task<> LoadViewGameplay();                                  // one at a time

protected:
    void onCreate() override; // classes that override it call it first
    virtual const AssetRef& ViewGameplay() const = 0;
    virtual std::string WorldName() const = 0;
    virtual std::string Welcome() const { return "new_world"; } // the moment for who is here for the first time
    void Greet();
    void StaticBus_GUI_SetActive(Event_GUI_SetActive& event);
    void StaticBus_Gacha_Exit(); // the egg machine's window has closed: that screen is back, or comes anew
    static void OnTeleport(Ref<WorldConfig> world, Ref<WorldSelection> choice); // which closes first, if it is open

private:
    void onFirstFrame() override;

    Ref<UI::View> _viewGUI;
    bool _isLoadingView = false;
};

// Hides and shows the controls that stand in the scene along with that screen.
class GameplayUI : public Component {
    COMPONENT(GameplayUI, Component)
public:
    void ToggleGameplayUI(bool isActivated);

private:
    void onCreate() override;
    std::vector<Ref<SceneObject>> listToggleObjects;
    Ref<Joystick> joystick; // is let go when they are hidden
};
