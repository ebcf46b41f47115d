/*
 * Builds tween steps for interface elements by handing valueTo() a way to read the present value
 * and a way to write the next one, along with the goal and the duration. The lambdas hold their
 * own copies of the Ref and the flags, so a step can be kept after the call that made it.
 */
#include "engine/ui/UiTweens.h"

#include "engine/ui/Element.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"

TweenStep fadeTo(Ref<Graphic> graphic, float alpha, float duration) {
    return valueTo<float>(
        graphic, [=] { return graphic->alpha(); }, [=](float a) { graphic->setAlpha(a); }, alpha, duration);
}
TweenStep fadeTo(Ref<CanvasGroup> group, float alpha, float duration) {
    return valueTo<float>(group, [=] { return group->alpha(); }, [=](float a) { group->setAlpha(a); }, alpha, duration);
}
TweenStep colorTo(Ref<Graphic> graphic, const Color& color, float duration) {
    return valueTo<Color>(
        graphic, [=] { return graphic->color(); }, [=](Color c) { graphic->setColor(c); }, color, duration);
}
TweenStep anchoredTo(Ref<Rect> rect, vec2 position, float duration, bool whole) {
    // With `whole` each written position is rounded, the last one too: a goal of 10.4 ends at 10.
    return valueTo<vec2>(
        rect, [=] { return rect->anchoredPosition(); },
        [=](vec2 p) { rect->setAnchoredPosition(whole ? glm::round(p) : p); }, position, duration);
}
TweenStep anchoredAxisTo(Ref<Rect> rect, Axis axis, float position, float duration, bool whole) {
    int i = axis == Axis::X ? 0 : 1;
    return valueTo<float>(
        rect, [=] { return rect->anchoredPosition()[i]; },
        [=](float p) {
            // Reads the position anew at each step and changes one number of it, so that another
            // tween can move the other axis at the same time. A position remembered from the start
            // would undo that one's work.
            vec2 now = rect->anchoredPosition();
            now[i] = whole ? std::round(p) : p;
            rect->setAnchoredPosition(now);
        },
        position, duration);
}
TweenStep sizeTo(Ref<Rect> rect, vec2 sizeDelta, float duration) {
    return valueTo<vec2>(
        rect, [=] { return rect->sizeDelta(); }, [=](vec2 s) { rect->setSizeDelta(s); }, sizeDelta, duration);
}
