// Joystick, jetpack button and taps anywhere, which keys move too. Controls that content doesn't name are sought in the
// scene. A tap or press waits until somebody asks for it; several before that are one.
#pragma once
#include "engine/scene/Component.h"
#include "game/dig/player/input/IDiggerInputProvider.h"

class DigClickHandler;
class Joystick;

namespace DiggerMode::Character {
namespace UI {
class FlyButton;
}
namespace Movement {

class MobileDiggerInputProvider : public Component, public IDiggerInputProvider {
    COMPONENT(MobileDiggerInputProvider, Component)
public:
    vec2 GetMovementInput() const override;
    bool FlyPressed() override { return std::exchange(flyPressed, false); }
    bool FlyHeld() const override;
    bool DigPressed() override { return std::exchange(digPressed, false); }

private:
    void onFirstFrame() override;
    void OnFlyButtonPressed() { flyPressed = true; }
    void OnDigScreenClicked() { digPressed = true; }

    Ref<Joystick> joystick;
    Ref<UI::FlyButton> flyButton;
    Ref<DigClickHandler> digClickHandler;
    bool flyPressed = false, digPressed = false;
};

} // namespace Movement
} // namespace DiggerMode::Character
