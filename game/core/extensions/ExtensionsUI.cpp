/*
 * Ties a rectangle's corners to those of its parent, then sets the offsets to zero so that no
 * margin is left.
 */
#include "game/core/extensions/ExtensionsUI.h"

#include "engine/ui/Rect.h"

void ExtensionsRectTransform::StretchByParent(Ref<Rect> rect) {
    rect->setAnchors({0, 0}, {1, 1});
    rect->setOffsets({0, 0}, {0, 0});
}
