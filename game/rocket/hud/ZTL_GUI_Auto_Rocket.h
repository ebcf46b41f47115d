// The switch that lets the player's character collect rockets by itself. A video opens it for some minutes; once on, it
// stays on.
#pragma once
#include "engine/ui/ThemeNames.h"
#include "game/core/ui/UIButtons.h"

class HandHint;

class ZTL_GUI_Auto_Rocket : public UIButtonBase {
    COMPONENT(ZTL_GUI_Auto_Rocket, UIButtonBase)
public:
    void ButtonToggle_OnClick();
    void UpdateState();

private:
    void onAfterFrame() override { UpdateState(); }
    void Button_OnClick() override { ButtonToggle_OnClick(); }

    CandyName _normalCandy, _activeCandy;
    Ref<SceneObject> _adsIcon; // seen when switching it on takes a video
    Ref<HandHint> _stop;       // for whoever steers, and isn't obeyed
    float _steers = 0;         // seconds, while he is walked
};
