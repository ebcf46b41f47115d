#include "engine/ui/pointer/Pointers.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiProbe.h"

namespace {
struct Pointer {
    int id = 0;
    bool seen = false;                   // in this frame
    std::vector<Ref<SceneObject>> under; // the topmost element and all above it in the tree
    Ref<SceneObject> pressed, dragTarget;
    vec2 pressPosition{0}, dragPosition{0};
    bool dragging = false;
};
std::vector<Pointer> pointers;
std::vector<Ref<SceneObject>> clicked; // in this frame
Ref<SceneObject> selectedObject;

template<class H> bool handles(const SceneObject& object) {
    return std::ranges::any_of(object.getAll<H>(), [](const Ref<H>& handler) {
        auto* component = dynamic_cast<Component*>(handler.get());
        return component && component->enabled();
    });
}
bool takesPresses(const SceneObject& object) {
    return handles<PointerDownHandler>(object) || handles<PointerClickHandler>(object) || handles<DragHandler>(object);
}

struct {
    Ref<SceneObject> object;
    Ref<Canvas> canvas;
    vec2 place{0};
    double at = -INFINITY; // unscaled seconds
} lastClick;

// A second tap is still meant for the button that was there before, not for the one that has just taken its place, nor
// for what lies behind a window that is closing. Windows answer as soon as they are seen.
bool isMeantForAnother(const SceneObject& object, vec2 position) {
    constexpr double blink = 0.5;  // seconds
    constexpr float fingerTip = 6; // times what it moves without dragging
    const bool isGone = !lastClick.object || !lastClick.object->active();
    const bool isElsewhere =
        isGone ? object.getAbove<Canvas>() != lastClick.canvas : Interface::acceptsTouches(*lastClick.object);
    return !isElsewhere && gameClock.unscaledTime - lastClick.at < blink && handles<PointerClickHandler>(object) &&
           glm::distance(position, lastClick.place) < fingerTip * Pointers::dragThreshold();
}

template<class H> Ref<SceneObject> handlerAbove(SceneObject* object) {
    for (; object; object = object->parent().get())
        if (handles<H>(*object)) return object;
    return nullptr;
}

template<class H> void callAll(SceneObject& object, void (H::*method)(const PointerEvent&), const PointerEvent& event) {
    for (const Ref<H>& handler : object.getAll<H>()) {
        auto* component = dynamic_cast<Component*>(handler.get());
        // Who was switched off while it was pressed still learns that the press is over.
        if (!component || !(component->enabled() || event.cancelled)) continue;
        try {
            ((*handler).*method)(event);
        } catch (...) {
            logException(format("[{}] a touch", component->label()));
        }
    }
}

PointerEvent eventOf(const Pointer& pointer, vec2 position, bool cancelled = false) {
    return {pointer.id, position, vec2(0), pointer.pressPosition, cancelled};
}

// Tells those that the pointer has left, innermost first, and those that it has come to, outermost first.
void hover(Pointer& pointer, SceneObject* top, vec2 position) {
    std::vector<Ref<SceneObject>> now;
    for (SceneObject* object = top; object; object = object->parent().get()) now.push_back(object);
    if (now == pointer.under) return;
    std::vector<Ref<SceneObject>> before = std::exchange(pointer.under, now);
    for (const Ref<SceneObject>& object : before)
        if (object && std::ranges::find(now, object) == now.end())
            Pointers::send(object, Pointers::Kind::Exit, eventOf(pointer, position));
    for (size_t i = now.size(); i-- > 0;)
        if (std::ranges::find(before, now[i]) == before.end())
            Pointers::send(now[i], Pointers::Kind::Enter, eventOf(pointer, position));
}

void press(Pointer& pointer, SceneObject* top, vec2 position) {
    pointer.pressPosition = pointer.dragPosition = position;
    pointer.dragging = false;
    // The nearest one that cares about touches at all takes the press.
    pointer.pressed = nullptr;
    for (SceneObject* object = top; object && !pointer.pressed; object = object->parent().get())
        if (takesPresses(*object)) pointer.pressed = object;
    if (pointer.pressed && isMeantForAnother(*pointer.pressed, position)) pointer.pressed = nullptr;
    pointer.dragTarget = handlerAbove<DragHandler>(top);
    selectedObject = pointer.pressed;
    Pointers::send(pointer.dragTarget, Pointers::Kind::Grab, eventOf(pointer, position));
    Pointers::send(pointer.pressed, Pointers::Kind::Down, eventOf(pointer, position));
}

void endDrag(Pointer& pointer, vec2 position, bool cancelled) {
    if (std::exchange(pointer.dragging, false))
        Pointers::send(pointer.dragTarget, Pointers::Kind::DragEnd, eventOf(pointer, position, cancelled));
    pointer.dragTarget = nullptr;
}

void drag(Pointer& pointer, vec2 position) {
    if (!pointer.dragTarget || position == pointer.dragPosition) return;
    if (!pointer.dragging) {
        if (glm::distance(position, pointer.pressPosition) < Pointers::dragThreshold()) return;
        pointer.dragging = true;
        // A list that is being pulled takes the touch from the button in it.
        if (pointer.pressed && pointer.pressed != pointer.dragTarget)
            Pointers::send(std::exchange(pointer.pressed, nullptr), Pointers::Kind::Up,
                           eventOf(pointer, position, true));
        Pointers::send(pointer.dragTarget, Pointers::Kind::DragBegin, eventOf(pointer, position));
    }
    PointerEvent event = eventOf(pointer, position);
    event.moved = position - std::exchange(pointer.dragPosition, position);
    Pointers::send(pointer.dragTarget, Pointers::Kind::Drag, event);
}

// Who taps a button that is just coming or going hits it, though it has left his finger by now.
bool hasSlippedAway(const Pointer& pointer, const Ref<SceneObject>& pressed, vec2 position) {
    return glm::distance(position, pointer.pressPosition) < Pointers::dragThreshold() &&
           handles<PointerClickHandler>(*pressed) && UiProbe::reach(pressed).reach == UiProbe::Reach::Fine;
}

void release(Pointer& pointer, SceneObject* top, vec2 position, bool cancelled) {
    Ref<SceneObject> pressed = std::exchange(pointer.pressed, nullptr);
    bool dragged = pointer.dragging;
    Pointers::send(pressed, Pointers::Kind::Up, eventOf(pointer, position, cancelled));
    if (pressed && !cancelled && !dragged &&
        (handlerAbove<PointerClickHandler>(top) == pressed || hasSlippedAway(pointer, pressed, position))) {
        lastClick = {pressed, pressed->getAbove<Canvas>(), position, gameClock.unscaledTime};
        Pointers::send(pressed, Pointers::Kind::Click, eventOf(pointer, position));
    }
    endDrag(pointer, position, cancelled);
}

// Whoever is hidden or disabled loses its press.
void endLostPresses(Pointer& pointer, vec2 position) {
    if (pointer.pressed && !(Interface::acceptsTouches(*pointer.pressed) && takesPresses(*pointer.pressed)))
        Pointers::send(std::exchange(pointer.pressed, nullptr), Pointers::Kind::Up, eventOf(pointer, position, true));
    if (pointer.dragTarget && !Interface::acceptsTouches(*pointer.dragTarget)) endDrag(pointer, position, true);
}

Pointer& pointerOf(int id) {
    for (Pointer& pointer : pointers)
        if (pointer.id == id) return pointer;
    return pointers.emplace_back(Pointer{id});
}

void frame() {
    clicked.clear();
    for (Pointer& pointer : pointers) pointer.seen = false;
    bool hasChanged = false;
    for (const Touch& touch : std::vector<Touch>(Input::touches())) {
        // What one finger has opened may lie over what the next one is on.
        if (std::exchange(hasChanged, touch.began || touch.ended)) Interface::layOut();
        Pointer& pointer = pointerOf(touch.id);
        pointer.seen = true;
        SceneObject* top = Interface::elementAt(touch.position).get();
        hover(pointer, touch.cancelled ? nullptr : top, touch.position);
        endLostPresses(pointer, touch.position);
        if (touch.began) press(pointer, top, touch.position);
        drag(pointer, touch.position);
        if (touch.ended) {
            release(pointer, top, touch.position, touch.cancelled);
            if (!Input::hasMouse() || touch.id != 0) hover(pointer, nullptr, touch.position);
        }
    }
    if (Pointer& mouse = pointerOf(0); Input::hasMouse() && !mouse.seen) {
        mouse.seen = true;
        hover(mouse, Interface::elementAt(Input::mousePosition()).get(), Input::mousePosition());
    }
    std::erase_if(pointers, [](const Pointer& pointer) { return !pointer.seen; });
}

const Frame::Part part(Phase::Input, frame, 100); // after the window's events
} // namespace

float Pointers::dragThreshold() {
    constexpr float least = 10, inches = 0.05f; // a bit more than a millimetre
    return std::max(least, inches * Screen::dotsPerInch());
}

Ref<SceneObject> Pointers::selected() { return selectedObject; }

void Pointers::send(Ref<SceneObject> object, Kind kind, const PointerEvent& event) {
    if (!object) return;
    SceneObject& target = *object;
    switch (kind) {
    case Kind::Enter: return callAll(target, &PointerEnterHandler::onPointerEnter, event);
    case Kind::Exit: return callAll(target, &PointerExitHandler::onPointerExit, event);
    case Kind::Down: return callAll(target, &PointerDownHandler::onPointerDown, event);
    case Kind::Up: return callAll(target, &PointerUpHandler::onPointerUp, event);
    case Kind::Click:
        if (std::ranges::find(clicked, object) != clicked.end()) return;
        clicked.push_back(object);
        return callAll(target, &PointerClickHandler::onPointerClick, event);
    case Kind::Grab: return callAll(target, &DragHandler::onGrab, event);
    case Kind::DragBegin: return callAll(target, &DragHandler::onDragBegin, event);
    case Kind::Drag: return callAll(target, &DragHandler::onDrag, event);
    case Kind::DragEnd: return callAll(target, &DragHandler::onDragEnd, event);
    }
}
