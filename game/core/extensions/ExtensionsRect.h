// The rest of what rectangles and lists of the interface can be asked for.
// Given, and not called by the game yet
#pragma once

class Rect;
class ScrollView;

namespace ExtensionsRectTransform {
void SetWidth(Ref<Rect> rect, float width); // whatever the anchors are
void SetHeight(Ref<Rect> rect, float height);
void SetAnchoredPositionX(Ref<Rect> rect, float x);
void SetAnchoredPositionY(Ref<Rect> rect, float y);
void TranslateX(Ref<Rect> rect, float x);
void TranslateY(Ref<Rect> rect, float y);
void TranslateXY(Ref<Rect> rect, float x, float y);
float GetPixelPerUnit(Ref<Rect> rect);
float GetUnitPerPixel(Ref<Rect> rect);
vec2 ToScreen(Ref<Rect> rect); // where its pivot is
// Covers four points of the screen: bottom left, top left, top right, bottom right.
void SetWorldCornors(Ref<Rect> rect, const std::vector<vec3>& corners);
} // namespace ExtensionsRectTransform

namespace ExtensionsScrollRect {
// Goes as far down or to the right as the target lies in the list.
void ScrollTo(Ref<ScrollView> scrollRect, Ref<Rect> target, bool isVertical = true);
} // namespace ExtensionsScrollRect
