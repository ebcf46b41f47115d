// The settings popup. The game is paused while it is open.
#pragma once
#include "game/hub/shared/PopupPart.h"

class Button;

namespace UI {
class View;
}

class Settings : public PopupPart {
    COMPONENT(Settings, PopupPart)
public:
    void ShowInterstitial();
    void ButtonHome_OnClick();
    void Return(); // to the yard

private:
    void onCreate() override;
    void onDestroy() override { GoOn(); }
    void GoOn();

    Ref<SceneObject> _goHome, _goMinigame; // what shows in the yard, and what in a minigame
    Ref<Button> _btnHome;
    Ref<UI::View> _view; // when it is a view instead of a popup
    bool _isPausing = false;
};
