// What a finger or the mouse does to interface elements. A component takes part by being one of these interfaces.
#pragma once
#include "engine/scene/SceneObject.h"

struct PointerEvent {
    int pointer = 0;        // the touch's number; 0 for the mouse
    vec2 position{0};       // on the screen, in pixels from the bottom left
    vec2 moved{0};          // since the last event of a drag
    vec2 pressPosition{0};  // where the touch began
    bool cancelled = false; // a release that the player didn't make: hidden, disabled, paused, or taken over by a drag
};

class PointerEnterHandler {
public:
    virtual ~PointerEnterHandler() = default;
    virtual void onPointerEnter(const PointerEvent& event) = 0;
};
class PointerExitHandler {
public:
    virtual ~PointerExitHandler() = default;
    virtual void onPointerExit(const PointerEvent& event) = 0;
};
// Who takes a press also gets its release, wherever that is.
class PointerDownHandler {
public:
    virtual ~PointerDownHandler() = default;
    virtual void onPointerDown(const PointerEvent& event) = 0;
};
class PointerUpHandler {
public:
    virtual ~PointerUpHandler() = default;
    virtual void onPointerUp(const PointerEvent& event) = 0;
};
// Pressed and released on the same element, without a drag between.
class PointerClickHandler {
public:
    virtual ~PointerClickHandler() = default;
    virtual void onPointerClick(const PointerEvent& event) = 0;
};
class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void onGrab(const PointerEvent&) {} // a finger came onto it, or onto something in it: a drag may follow
    virtual void onDragBegin(const PointerEvent&) {}
    virtual void onDrag(const PointerEvent& event) = 0;
    virtual void onDragEnd(const PointerEvent&) {}
};
