/*
 * Describes both classes to the engine; their handlers are in the header.
 */
#include "game/core/widgets/UIPointerEvents.h"

DESCRIBE(UIPointerClick) { FIELDS(eventDown, eventUp) }
DESCRIBE(UIPointerDrag) {}
