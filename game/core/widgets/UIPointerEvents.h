// Tell code what a finger does to an element.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"
#include "engine/ui/pointer/PointerEvent.h"

// Follows down and up alone and doesn't ask for clicks, so eventUp doesn't tell whether the touch
// counted as one.
class UIPointerClick : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(UIPointerClick, Component)
public:
    // These carry no pointer data, unlike the events of the drag class below.
    SceneEvent eventDown, eventUp;

private:
    void onPointerDown(const PointerEvent&) override { eventDown(); }
    void onPointerUp(const PointerEvent&) override { eventUp(); }
};

class UIPointerDrag : public Component, public DragHandler {
    COMPONENT(UIPointerDrag, Component)
public:
    // Listeners get a reference to the event; one that needs it after the call should keep a copy.
    Event<const PointerEvent&> eventDragBegin, eventDrag, eventDragEnd;

private:
    void onDragBegin(const PointerEvent& event) override { eventDragBegin(event); }
    void onDrag(const PointerEvent& event) override { eventDrag(event); }
    void onDragEnd(const PointerEvent& event) override { eventDragEnd(event); }
};
