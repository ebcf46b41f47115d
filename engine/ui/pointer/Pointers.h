// Brings touches to the elements under them.
#pragma once
#include "engine/ui/Interface.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Pointers {
// How far a finger has to move before it drags, in pixels: a finger is never quite still.
float dragThreshold();

// The element that was pressed last; a press beside all elements forgets it.
Ref<SceneObject> selected();
// For components that pass touches on: one event to all handlers of one object. Of several clicks on it in one frame
// only the first one counts.
enum class Kind { Enter, Exit, Down, Up, Click, Grab, DragBegin, Drag, DragEnd };
void send(Ref<SceneObject> object, Kind kind, const PointerEvent& event);
} // namespace Pointers
