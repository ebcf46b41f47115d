// Rectangles of the interface.
#pragma once
#include "engine/ui/Rect.h"

namespace ExtensionsRectTransform {
void StretchByParent(Ref<Rect> rect); // fills it
} // namespace ExtensionsRectTransform
