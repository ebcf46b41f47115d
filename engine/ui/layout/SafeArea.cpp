/*
 * Stretches the element's Rect over its parent, less the screen's safe insets, which the canvas
 * scale turns into interface units. It adds a Rect if there is none, and writes when something
 * differs.
 */
#include "engine/ui/layout/SafeArea.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"

DESCRIBE(SafeArea) { d.order(-90); }

void SafeArea::arrange() {
    Ref<Rect> rect = get<Rect>();
    if (!rect) rect = object().add<Rect>();
    vec4 insets = Interface::safeInsets() / Canvas::scaleFor(Interface::screenSize()); // left, top, right, bottom
    vec2 low{insets.x, insets.w}, high{-insets.z, -insets.y};
    if (rect->anchorMin() == vec2(0) && rect->anchorMax() == vec2(1) && rect->offsetMin() == low &&
        rect->offsetMax() == high)
        return;
    rect->setAnchors(vec2(0), vec2(1));
    rect->setOffsets(low, high);
}
