// Brings touches to the elements under them.
#pragma once
#include "engine/ui/Interface.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Pointers {
constexpr float dragThreshold = 10; // pixels

// The element that was pressed last; a press beside all elements forgets it.
Ref<SceneObject> selected();
// For components that pass touches on: one event to all handlers of one object.
enum class Kind { Enter, Exit, Down, Up, Click, DragBegin, Drag, DragEnd };
void send(Ref<SceneObject> object, Kind kind, const PointerEvent& event);
} // namespace Pointers
