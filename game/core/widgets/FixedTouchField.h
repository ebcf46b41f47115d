// The free part of the screen, where one finger turns the view and two bring it nearer or take it farther. Lengths are
// counted as on a screen 1080 high.
#pragma once
#include <map>

#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class FixedTouchField : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(FixedTouchField, Component)
public:
    vec2 TouchDist() const { return Pressed ? _touchDist : vec2(0); } // how far the finger went in this frame
    float DeltaMagnitudeDiff() const { return _deltaMagnitudeDiff; }  // how much nearer two of them came to each other
    int NumPressed() const { return int(_fingers.size()); }

private:
    void onPointerDown(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent& event) override;
    void onFrame() override;

    bool Pressed = false; // from a touch until the first finger is lifted
    int PointerId = 0;    // the finger that touched last
    std::map<int, vec2> _fingers;
    vec2 _touchDist{0};
    float _deltaMagnitudeDiff = 0;
};
