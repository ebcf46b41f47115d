// Rectangles of the interface.
#pragma once

class Rect;

namespace ExtensionsRectTransform {
void StretchByParent(Ref<Rect> rect); // fills it
} // namespace ExtensionsRectTransform
