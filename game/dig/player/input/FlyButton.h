// Held for the jetpack.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace DiggerMode::Character::UI {

class FlyButton : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(FlyButton, Component)
public:
    Event<> flyAction; // at the press, and again and again while it is held
    Event<> flyReleaseAction;

    bool IsPressed() const { return isPressed; }
    void SetAllowContinuousHold(bool allow) { allowContinuousHold = allow; }
    void SetPressRepeatRate(float seconds) { pressRepeatRate = std::max(0.01f, seconds); }

private:
    void onPointerDown(const PointerEvent&) override { Press(); }
    void onPointerUp(const PointerEvent&) override { Release(); }
    void onFrame() override;
    void onDisable() override { Release(); }
    void Press();
    void Release();

    bool allowContinuousHold = true;
    float pressRepeatRate = 0.1f; // seconds
    bool isPressed = false;
    double lastPressTime = 0;
};

} // namespace DiggerMode::Character::UI
