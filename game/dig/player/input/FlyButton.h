// Held for the jetpack.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace DiggerMode::Character::UI {

class FlyButton : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(FlyButton, Component)
public:
    Event<> flyAction; // at the press, and again and again while it is held

    bool IsPressed() const { return isPressed; }

private:
    void onPointerDown(const PointerEvent&) override { Press(); }
    void onPointerUp(const PointerEvent&) override { isPressed = false; }
    void onFrame() override;
    void onDisable() override { isPressed = false; }
    void Press();

    bool allowContinuousHold = true;
    float pressRepeatRate = 0.1f; // seconds
    bool isPressed = false;
    double lastPressTime = 0;
};

} // namespace DiggerMode::Character::UI
