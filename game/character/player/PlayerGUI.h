// What the player moves his character with on the screen.
#pragma once
#include "game/core/components/CachedComponent.h"
#include "game/core/widgets/UIPointerEvents.h"

class Joystick;

// Shows or hides them, from anywhere.
struct Event_Player_GUI_SetActive {
    bool IsActive = true;
};

class PlayerGUI : public CachedComponent {
    COMPONENT(PlayerGUI, CachedComponent)
public:
    Ref<UIPointerClick> GoActionJump() const { return _goActionJump; }
    Ref<Joystick> GoMoveJoystick() const { return _goMoveJoystick; }
    Ref<Joystick> JoystickMove() const { return _goMoveJoystick; }
    Ref<UIPointerDrag> GoLookArea() const { return _goLookArea; } // drawn over to look around

    // Given, and not called by the game yet
    void SetJump() { _goActionJump->object().setActive(true); }
    void SetJetpack() { DisableJump(); } // flying takes no button
    void DisableJump() { _goActionJump->object().setActive(false); }

private:
    Ref<UIPointerClick> _goActionJump;
    Ref<Joystick> _goMoveJoystick;
    Ref<UIPointerDrag> _goLookArea;
};
