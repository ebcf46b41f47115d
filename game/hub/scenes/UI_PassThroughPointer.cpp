/*
 * Sends the touches it receives to the first object hit that isn't below its own, and remembers
 * for each finger what was pressed, so that press, release and click fit together.
 */
#include "game/hub/scenes/UI_PassThroughPointer.h"

#include "engine/ui/Element.h"
#include "engine/ui/pointer/Pointers.h"

DESCRIBE(UI_PassThroughPointer) {}

Ref<SceneObject> UI_PassThroughPointer::Behind(const PointerEvent& event) const {
    for (const Interface::Hit& hit : Interface::hits(event.position))
        if (!hit.graphic->object().isBelow(object())) return &hit.graphic->object();
    return nullptr;
}
void UI_PassThroughPointer::onPointerDown(const PointerEvent& event) {
    Ref<SceneObject> pressed = _lastPressedObject[event.pointer] = Behind(event);
    Pointers::send(pressed, Pointers::Kind::Down, event);
}
void UI_PassThroughPointer::onPointerUp(const PointerEvent& event) {
    Ref<SceneObject> pressed = std::exchange(_lastPressedObject[event.pointer], nullptr);
    Ref<SceneObject> target = event.cancelled ? pressed : Behind(event);
    // A finger that goes down on A and up on B sends Up to both and no Click; a cancelled touch
    // sends a single Up to A.
    if (pressed != target) Pointers::send(pressed, Pointers::Kind::Up, event); // so that it lets go
    Pointers::send(target, Pointers::Kind::Up, event);
    if (pressed == target && !event.cancelled) Pointers::send(target, Pointers::Kind::Click, event);
}
