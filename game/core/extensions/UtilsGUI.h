// Where things of the world and of the screen lie on a canvas. Without a canvas or camera of their own, callers get the
// player's.
// Given, and not called by the game yet
#pragma once
#include "engine/render/world/Camera.h"

class Rect;

namespace UtilsGUI {
extern Ref<::Rect> Canvas;
extern Ref<::Camera> Camera;
// Finds the two: the last canvas on the screen, or else the first in the world. The start of the game calls it, and
// whoever needs them later.
void Initialize();

vec2 WorldToScreenPoint(vec3 worldPoint, Ref<::Camera> camera = nullptr);
vec2 WorldToAnchoredPoint(vec3 worldPoint, Ref<::Rect> canvas = nullptr, Ref<::Camera> camera = nullptr);
vec2 RectTransformToAnchoredPoint(Ref<::Rect> rectTransform, Ref<::Rect> canvas = nullptr);
vec2 ScreenToAnchoredPoint(vec3 screenPoint, Ref<::Rect> canvas = nullptr);
Ray RectTransformToRay(Ref<::Rect> rectTransform, Ref<::Camera> camera = nullptr);
} // namespace UtilsGUI
