// Other ways to steer a digger than the screen's own controls.
#pragma once
#include "engine/input/Input.h"
#include "game/dig/player/input/MobileDiggerInputProvider.h"

namespace DiggerMode::Character::Movement {

// Keyboard and mouse alone. A key counts in the frame in which it goes down.
class DefaultDiggerInputProvider : public Component, public IDiggerInputProvider {
    COMPONENT(DefaultDiggerInputProvider, Component)
public:
    vec2 GetMovementInput() const override { return Input::steering(); }
    bool FlyPressed() override { return Input::wentDown(flyKey); }
    bool FlyHeld() const override { return Input::held(flyKey); }
    bool DigPressed() override { return Input::wentDown(digKey); }
    vec2 GetDigInputPosition() const override { return Input::mousePosition(); }

    // Given, and not called by the game yet
    void SetFlyKey(Key key) { flyKey = key; }
    void SetDigKey(Key key) { digKey = key; }

private:
    Key flyKey = Key::Space, digKey = Key::MouseLeft;
};

// The screen's controls, which keys move too; it can do without taps.
class BothDiggerInputProvider : public MobileDiggerInputProvider {
    COMPONENT(BothDiggerInputProvider, MobileDiggerInputProvider)
    void TellMissing(const std::string& control) const override;
};

} // namespace DiggerMode::Character::Movement
