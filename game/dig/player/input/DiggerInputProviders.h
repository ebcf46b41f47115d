// Fingers or keys that steer the digger.
#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Component.h"
#include "game/dig/player/input/IDiggerInputProvider.h"

class DigClickHandler;
class Joystick;

namespace DiggerMode::Character {
namespace UI {
class FlyButton;
}
namespace Movement {

// Joystick, jetpack button and taps anywhere. Controls that content doesn't name are sought in the scene. A tap or
// press waits until somebody asks for it; several before that are one.
class MobileDiggerInputProvider : public Component, public IDiggerInputProvider {
    COMPONENT(MobileDiggerInputProvider, Component)
public:
    vec2 GetMovementInput() const override;
    bool FlyPressed() override { return std::exchange(flyPressed, false); }
    bool FlyHeld() const override;
    bool DigPressed() override { return std::exchange(digPressed, false); }
    vec2 GetDigInputPosition() const override; // always the middle of the screen

private:
    void onFirstFrame() override;
    void OnFlyButtonPressed() { flyPressed = true; }
    void OnDigScreenClicked() { digPressed = true; }

    Ref<Joystick> joystick;
    Ref<UI::FlyButton> flyButton;
    Ref<DigClickHandler> digClickHandler;
    bool flyPressed = false, digPressed = false;
};

// Presses count only in the frame in which the key went down.
class DefaultDiggerInputProvider : public Component, public IDiggerInputProvider {
    COMPONENT(DefaultDiggerInputProvider, Component)
public:
    vec2 GetMovementInput() const override { return {Input::axis("Horizontal"), Input::axis("Vertical")}; }
    bool FlyPressed() override { return Input::wentDown(flyKey); }
    bool FlyHeld() const override { return Input::held(flyKey); }
    bool DigPressed() override { return Input::wentDown(digKey); }
    vec2 GetDigInputPosition() const override { return Input::mousePosition(); }

private:
    Key flyKey = Key::Space, digKey = Key::MouseLeft;
};

} // namespace Movement
} // namespace DiggerMode::Character
