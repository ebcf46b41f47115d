// Who tells a climber what to do: keys, the controls on the screen, and automatic climbing over either.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/tower/climber/IInputProvider.h"

class Joystick;

// Answers as soon as a finger is down.
class JumpButton : public Component, public PointerDownHandler {
    COMPONENT(JumpButton, Component)
public:
    // Ends with its owner.
    template<class T, class F> void AddAction(T* owner, F action) { jumpAction.add(owner, action); }

private:
    void onPointerDown(const PointerEvent&) override { jumpAction(); }
    Event<> jumpAction;
};

namespace RiridAzaDuvu::Character::Movement {

class IAutoClimbController;

constexpr float ownWish = 0.1f; // less of a climb's input leaves it to automatic climbing

class DefaultInputProvider : public Component, public IInputProvider {
    COMPONENT(DefaultInputProvider, Component)
public:
    vec2 GetMovementInput() const override;
    bool JumpPressed() override;
    float GetClimbInput() const override { return GetMovementInput().y; }
};

// Joystick and jump button, which keys move too. Controls that content doesn't name are sought in the scene.
class ScreenInputProvider : public Component, public IInputProvider {
    COMPONENT(ScreenInputProvider, Component)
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
class JoystickInputProvider : public ScreenInputProvider {
    COMPONENT(JoystickInputProvider, ScreenInputProvider)
};
class BothInputProvider : public ScreenInputProvider {
    COMPONENT(BothInputProvider, ScreenInputProvider)
};

// Hands on what another one says, and lets automatic climbing speak when that has no wish.
class AutoClimbInputProvider : public Component, public IInputProvider {
    COMPONENT(AutoClimbInputProvider, Component)
public:
    vec2 GetMovementInput() const override {
        return baseInputProvider ? baseInputProvider->GetMovementInput() : vec2(0);
    }
    bool JumpPressed() override { return baseInputProvider && baseInputProvider->JumpPressed(); }
    float GetClimbInput() const override;

    // Given, and not called by the game yet
    void SetBaseInputProvider(Ref<IInputProvider> provider);

private:
    void onCreate() override;

    Ref<IInputProvider> baseInputProvider; // the first other one on its object when not given
    Ref<IAutoClimbController> autoClimbController;
};

// Finds the one that speaks for a climber, or gives him one.
class InputProviderFactory {
public:
    NESTED_ENUM(InputType, Default, Joystick, Touch, Custom, AutoClimb)

    static Ref<IInputProvider> GetExistingBaseInputProvider(Ref<SceneObject> climber); // none that only hands on
    // In place of the present one, unless that is of this type. Touch and Custom are still to come: keys stand in.
    static Ref<IInputProvider> CreateInputProvider(Ref<SceneObject> climber, InputType type);
    static Ref<AutoClimbInputProvider> CreateAutoClimbInputProvider(Ref<SceneObject> climber);
    static Ref<AutoClimbInputProvider> CreateAutoClimbInputProvider(Ref<SceneObject> climber, InputType baseType);

    // Given, and not called by the game yet
    static std::optional<InputType> GetCurrentInputType(Ref<SceneObject> climber);
    static Ref<IInputProvider> CreateAutoInputProvider(Ref<SceneObject> climber); // what suits the device
    static bool ValidateInputProvider(Ref<IInputProvider> provider);              // it answers
};

} // namespace RiridAzaDuvu::Character::Movement
