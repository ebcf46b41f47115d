// Steps for tweens of interface elements; positions and scales of their objects work as everywhere.
#pragma once
#include "engine/tween/TweenSteps.h"

class CanvasGroup;
class Graphic;
class Rect;

TweenStep fadeTo(Ref<Graphic> graphic, float alpha, float duration);
TweenStep fadeTo(Ref<CanvasGroup> group, float alpha, float duration);
TweenStep colorTo(Ref<Graphic> graphic, const Color& color, float duration);
// Whole numbers on request.
TweenStep anchoredTo(Ref<Rect> rect, vec2 position, float duration, bool whole = false);
TweenStep anchoredAxisTo(Ref<Rect> rect, Axis axis, float position, float duration, bool whole = false);
TweenStep sizeTo(Ref<Rect> rect, vec2 sizeDelta, float duration);
