// Hands on what stick, keys and the jump button say to the player's character, unless he goes by himself.
#pragma once
#include "game/rocket/flight/ZTL_Character.h"

class Joystick;

class ZTL_PlayerControl : public Component {
    COMPONENT(ZTL_PlayerControl, Component)
public:
    void Jump() { _isJumpWanted = true; }

private:
    void onCreate() override;
    void onFrame() override;

    Ref<Joystick> _joystick;
    Ref<SceneObject> _controls; // hidden while he flies
    Ref<ZTL_Character> _character;
    bool _isJumpWanted = false;
};
