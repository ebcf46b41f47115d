// Lies below all buttons, over the whole screen: a short tap that stays where it is digs.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class DigClickHandler : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(DigClickHandler, Component)
public:
    Event<> pressAction;                       // a finger came down: whatever it wants, something should answer now
    Event<> digAction;                         // and it was a tap
    void Tap() { pressAction(), digAction(); } // for buttons that do the same

private:
    void onPointerDown(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent& event) override;
    void onDisable() override { pointerId = -1; }

    float maxClickDuration = 0.3f; // real seconds
    float maxClickDistance = 50;   // pixels
    int pointerId = -1;            // the finger that is followed; others don't count meanwhile
    double pointerDownTime = 0;
    int64_t pointerDownFrame = 0;
};
