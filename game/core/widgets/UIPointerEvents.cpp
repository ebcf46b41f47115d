#include "game/core/widgets/UIPointerEvents.h"

DESCRIBE(UIPointerClick) {}
DESCRIBE(UIPointerDrag) {}
