// Lies below all buttons, over the whole screen: a short tap that stays where it is digs.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class DigClickHandler : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(DigClickHandler, Component)
public:
    Event<> pressAction; // a finger came down: whatever it wants, something should answer now
    // And it was a tap. Listeners are told as to any event.
    template<class... L> auto AddDigAction(L... listener) { return digAction.add(listener...); }
    template<class... L> void RemoveDigAction(L... listener) { digAction.remove(listener...); }
    void Tap() { pressAction(), digAction(); } // for buttons that do the same

    // Given, and not called by the game yet
    void ClearDigActions() { digAction.clear(); }
    void SetMaxClickDuration(float seconds) { maxClickDuration = std::max(0.f, seconds); }
    void SetMaxClickDistance(float pixels) { maxClickDistance = std::max(0.f, pixels); }

private:
    void onPointerDown(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent& event) override;
    void onDisable() override { pointerId = -1; }

    float maxClickDuration = 0.3f; // real seconds
    float maxClickDistance = 50;   // pixels
    Event<> digAction;
    int pointerId = -1; // the finger that is followed; others don't count meanwhile
    double pointerDownTime = 0;
    int64_t pointerDownFrame = 0;
};
