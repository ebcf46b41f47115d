// The stick on the screen that walks the player; the keys for walking push it too.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class Rect;

class Joystick : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(Joystick, Component)
public:
    vec2 direction() const { return _direction; } // never longer than 1
    float horizontal() const { return _direction.x; }
    float vertical() const { return _direction.y; }
    void reset();  // lets go of the stick, even under a finger
    void takeUp(); // the finger that still lies there has it again
    bool dragging() const { return finger >= 0; }
    Event<bool> draggingChanged;

private:
    void onPointerDown(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent& event) override;
    void onEnable() override;
    void onDisable() override { reset(); }
    void onFrame() override;
    void setFinger(int now);
    void point(vec2 pull);

    Ref<Rect> _knob;
    float _reach = 90; // how far the knob goes, in units
    int finger = -1;
    int lying = -1; // the last one that touched it, until it is lifted ...
    vec2 laid{0};   // ... and where it did
    vec2 _direction{0};
};
