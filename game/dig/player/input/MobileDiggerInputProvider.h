// Joystick, jetpack button and taps anywhere, which keys move too. Controls that content doesn't name are sought in the
// scene. A tap or press waits until somebody asks for it, and until the player is in the picture; several before that
// are one.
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
    bool FlyPressed() override { return IsSeen() && std::exchange(flyPressed, false); }
    bool FlyHeld() const override;
    bool DigPressed() override { return IsSeen() && std::exchange(digPressed, false); }
    vec2 GetDigInputPosition() const override; // always the middle: he digs where he stands

    void SetFlyButton(Ref<UI::FlyButton> control);
    void SetDigClickHandler(Ref<DigClickHandler> control);

    void OnFlyButtonPressed() { flyPressed = flyHeld = true; }
    void OnFlyButtonReleased() { flyHeld = false; }
    void OnDigScreenClicked() { digPressed = true; }

    // Given, and not called by the game yet
    void SetJoystick(Ref<Joystick> control) { joystick = control; }

protected:
    virtual void TellMissing(const std::string& control) const;

private:
    void onFirstFrame() override;
    static bool IsSeen();
    template<class T> void Seek(Ref<T>& control, const std::string& name) const;

    Ref<Joystick> joystick;
    Ref<UI::FlyButton> flyButton;
    Ref<DigClickHandler> digClickHandler;
    bool flyPressed = false, flyHeld = false, digPressed = false;
};

} // namespace Movement
} // namespace DiggerMode::Character
