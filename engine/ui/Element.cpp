#include "engine/ui/Element.h"

DESCRIBE(Influence) {}
DESCRIBE(Graphic) {
    FIELDS(_color, _touchable)
    OPERATIONS(color, alpha, touchable, redraw)
}
