// What the player moves his character with on the screen.
#pragma once
#include "game/core/components/CachedComponent.h"
#include "game/core/widgets/UIPointerEvents.h"

class Joystick;

class PlayerGUI : public CachedComponent {
    COMPONENT(PlayerGUI, CachedComponent)
public:
    Ref<UIPointerClick> ActionJump() const { return _goActionJump; }
    Ref<Joystick> JoystickMove() const { return _goMoveJoystick; }
    Ref<UIPointerDrag> LookArea() const { return _goLookArea; } // drawn over to look around

private:
    Ref<UIPointerClick> _goActionJump;
    Ref<Joystick> _goMoveJoystick;
    Ref<UIPointerDrag> _goLookArea;
};
