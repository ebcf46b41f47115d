// Tells code what a finger does to an element. A drag that ends on it is no click.
// Given, and not called by the game yet
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

// Hands each call of the pointer system straight to the event of the same kind. It keeps no state,
// so listeners see the calls in the order in which they arrive, and must track for themselves
// whether a finger is down.
class UITouchDetector : public Component,
                        public PointerClickHandler,
                        public PointerDownHandler,
                        public PointerUpHandler,
                        public PointerEnterHandler,
                        public PointerExitHandler,
                        public DragHandler {
    COMPONENT(UITouchDetector, Component)
public:
    Event<const PointerEvent&> eventPointerClick, eventPointerDown, eventPointerUp, eventPointerEnter, eventPointerExit;
    // Separate from the pointer events, so a listener to drags doesn't hear of plain touches.
    Event<const PointerEvent&> eventBeginDrag, eventDrag, eventEndDrag;

private:
    // Nothing is tested here: the rule that a drag is no click has to be kept by the caller.
    void onPointerClick(const PointerEvent& event) override { eventPointerClick(event); }
    void onPointerDown(const PointerEvent& event) override { eventPointerDown(event); }
    void onPointerUp(const PointerEvent& event) override { eventPointerUp(event); }
    void onPointerEnter(const PointerEvent& event) override { eventPointerEnter(event); }
    void onPointerExit(const PointerEvent& event) override { eventPointerExit(event); }
    void onDragBegin(const PointerEvent& event) override { eventBeginDrag(event); }
    void onDrag(const PointerEvent& event) override { eventDrag(event); }
    void onDragEnd(const PointerEvent& event) override { eventEndDrag(event); }
};
