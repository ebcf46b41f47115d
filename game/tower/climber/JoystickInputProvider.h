// Joystick and jump button, which keys move too. Controls that content doesn't name are sought in the scene.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/tower/climber/IInputProvider.h"

class Joystick;

// Answers as soon as a finger is down.
class JumpButton : public Component, public PointerDownHandler {
    COMPONENT(JumpButton, Component)
public:
    Event<> jumpAction;

private:
    void onPointerDown(const PointerEvent&) override { jumpAction(); }
};

namespace RiridAzaDuvu::Character::Movement {

class JoystickInputProvider : public Component, public IInputProvider {
    COMPONENT(JoystickInputProvider, Component)
public:
    vec2 GetMovementInput() const override;
    // A press waits until somebody asks for it; several before that are one.
    bool JumpPressed() override { return std::exchange(jumpPressed, false); }
    float GetClimbInput() const override { return GetMovementInput().y; }

private:
    void onFirstFrame() override;
    void OnJumpButtonPressed() { jumpPressed = true; }

    Ref<Joystick> joystick;
    Ref<JumpButton> jumpButton;
    bool jumpPressed = false;
};

} // namespace RiridAzaDuvu::Character::Movement
